#include "engine/behaviour/Action.h"
#include "engine/behaviour/Behaviour.h"
#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "game/combat/shots/Bullet.h"
#include "game/enemies/actions/ClipSlowMotion.h"
#include "game/enemies/monster/ClawEffect.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterShot.h"
#include "game/run/player/PlayerControl.h"

namespace game {

using Graph = BehaviourGraph;

// Plays an attack clip one or more times, with one blow or shot each time:
//   <AttackLogic gameObject="Model" attackAnimName="Attack" damage="$攻击力" AfterAllAttackEvent="追赶"/>
struct AttackLogic : Action {
  ACTION(AttackLogic, gameObject, targetObject, attackAnimName, attackType, bulletPrefab, fireParticle, bulletType,
         curveAngleRange, paracurveUpSpeed, bulletParent, bulletInstanceObj, bulletSpeed, bulletOffset, firePos,
         bulletCanBeAttacked, bulletHP, fixBulletScale, damage, attackTime, clawObj, clawSize, clawAngle, clawShowPos,
         attackTimes, hitRate, AfterAttackEvent, AfterAllAttackEvent, UseSlowMotion, slowStart, slowEnd, slowSpeed,
         dontRot)
  Ref<SceneObject> gameObject;    // the object that plays the clip
  Ref<SceneObject> targetObject;  // the target; null means the hero
  std::string attackAnimName;
  MonsterAttakType attackType = MonsterAttakType::近战;
  // ---- Shots ----
  Ref<SceneObject> bulletPrefab, fireParticle, bulletParent, firePos;
  BulletType bulletType{};
  Vec2 curveAngleRange;
  float paracurveUpSpeed = 0;
  Ref<Graph::Variable> bulletInstanceObj;  // variable that is set to the bullet's object after each shot
  float bulletSpeed = 25, bulletOffset = 4, hitRate = 0.2f;
  bool bulletCanBeAttacked = false;
  float bulletHP = 0, fixBulletScale = 1;
  // ---- Blows ----
  float damage = 1;         // damage of each blow or shot
  float attackTime = 0.3f;  // time of the blow or shot, as a fraction of the clip's length
  Ref<SceneObject> clawObj, clawShowPos;
  float clawSize = 1, clawAngle = 0;
  // ---- Rounds ----
  int attackTimes = 1;                    // number of rounds, each of which plays the clip once; 0 means endless
  Ref<Graph::State> AfterAttackEvent;     // next state after each round except the last one
  Ref<Graph::State> AfterAllAttackEvent;  // next state after the last round
  bool UseSlowMotion = false;
  float slowStart = 0, slowEnd = 0, slowSpeed = 0;
  bool dontRot = false;

  void enter() override {
    slow.begin();
    timer = 0;
    attacked = false;
    auto hero = PlayerControl::Instance();
    target = targetObject || !hero ? targetObject : Ref<SceneObject>(&hero->object());
    if (!DoPlayAnimation()) end();
  }
  void step(float seconds) override {
    if (attackTimes != 0 && attackCount == attackTimes) {
      attackCount = 0;
      if (AfterAllAttackEvent) return changeState(AfterAllAttackEvent);
      return end();
    }
    if (anim && target) DoAttack(seconds);
  }
  void exit() override {
    if (UseSlowMotion) slow.finish();
  }

 private:
  bool DoPlayAnimation() {
    auto player = objectOrDefault(gameObject)->get<ClipPlayer>();
    if (!player) return false;
    anim = attackAnimName.empty() ? nullptr : player->state(attackAnimName);
    if (anim) return anim->time = 0, player->crossFade(attackAnimName, 0.1f);
    Log::warning(attackAnimName.empty() ? "Missing animName!" : "Missing animation: " + attackAnimName);
    return false;
  }

  void DoAttack(float seconds) {
    auto& owner = *objectOrDefault(gameObject);
    if (!dontRot) {
      Quat facing = Quat::looking(target->position() - owner.position());
      owner.setRotation(slerp(owner.rotation(), facing, clamp01(seconds * 3)));
    }
    timer += seconds * anim->speed;
    if (UseSlowMotion) slow.update(owner, *anim, timer, slowStart, slowEnd, slowSpeed);
    if (timer > attackTime * anim->length() && !attacked)
      attacked = attackType == MonsterAttakType::近战 ? strikeTarget() : (CreateBullet(), true);
    else if (timer > 0.9f * anim->length())
      endRound();
  }
  bool strikeTarget() {
    auto by = behaviour().object().getInParents<MonsterControl>();
    if (!damageTarget(by ? static_cast<Component&>(*by) : behaviour(), target, damage, Need::Receiver)) return false;
    if (clawShowPos && target->tag == "Player") ClawEffect::show(clawObj, clawShowPos->position(), clawSize, clawAngle);
    return true;
  }
  void endRound() {
    anim->time = timer = 0;
    attacked = false;
    ++attackCount;
    if (attackTimes == 0 || attackCount < attackTimes) changeState(AfterAttackEvent);
  }

  void CreateBullet() {
    MonsterShot::flash(fireParticle, firePos);
    auto hero = PlayerControl::Instance();
    bool isHero = hero && target == &hero->object();
    MonsterShot shot{bulletPrefab, firePos, target, bulletType, bulletSpeed, damage, hitRate, bulletOffset};
    Vec3 aim = isHero ? target->position() + target->up() * 2 : shot.atMuzzleHeight(target->position());
    auto bullet = shot.create(aim);
    if (!bullet) return;
    if (bulletInstanceObj) behaviour().setValue(bulletInstanceObj->hashedName, Ref<SceneObject>(&bullet->object()));
    auto monster = objectOrDefault(gameObject)->getInParents<MonsterControl>();
    if (monster) bullet->object().setLocalScale(monster->object().localScale() * fixBulletScale);
    if (bulletParent) bullet->object().setParent(bulletParent);
    bullet->hp = bulletCanBeAttacked ? bulletHP : 0;
    if (bullet->boxCollider) bullet->boxCollider->setEnabled(bulletCanBeAttacked);
    bullet->curveAngleRange = curveAngleRange;
    bullet->paraMoveStartUpSpeed = paracurveUpSpeed;

    float miss = shot.chooseMissOffset();
    auto carrier = monster ? monster->object().parent() : nullptr;
    if (carrier && carrier->name == "Player") return bullet->InitLocal(miss);
    shot.addMissOffset(*bullet, aim, miss);
    bullet->Init(aim, 0, nullptr);
  }

  ClipSlowMotion slow;
  float timer = 0;      // position in the clip in seconds, ignoring the slowdown by `slow`
  int attackCount = 0;  // how many times the clip has been played; an interrupted attack continues with this count
  bool attacked = false;
  Ref<SceneObject> target;
  Ref<ClipState> anim;
};
REGISTER(AttackLogic)

}  // namespace game
