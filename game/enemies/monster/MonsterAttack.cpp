/*
 * Runs a monster's attack in rounds driven by `UpdateAttack`: wait, play the clip, deal the damage
 * once the clip passes `attackFrame`, then reset. A ranged monster starts its rounds itself after
 * a cooldown; for other types `startAttack` must be set from elsewhere. Damage goes through
 * `strike` or into a bullet from `MonsterShot`, which needs `create`, then `missBy`, then `Init`.
 * Weapons with clips of their own follow the attack and freeze while the game isn't running.
 */
#include "game/enemies/monster/MonsterAttack.h"

#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "game/combat/shots/Bullet.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(MonsterAttack)
REGISTER(MonsterWeaponPart)
REGISTER(MonsterAnimReceiver)

// ---- What attacks share -----------------------------------------------------------------------------
bool strike(Component& by, Ref<SceneObject> target, float damage, Need need) {
  // A missing target counts as struck; the result is false only when the hero's shield blocks the
  // hit.
  if (!target) return true;
  if (target->tag != "Player") return target->sendUp("OnHurt", damage, need), true;
  auto hero = PlayerControl::Instance();
  // Checked before the event is sent, so a blocked hit sends no `CharacterGetHurtEvent`.
  if (hero && hero->attackCtrl && hero->attackCtrl->isShield) return false;
  GameEventDispatcher::dispatcherEvent(&by, CharacterGetHurtEvent(damage, true));
  return true;
}

void MonsterShot::flash(Ref<SceneObject> fireParticle, Ref<SceneObject> place) {
  if (fireParticle && place) destroy(world.copy(fireParticle, place->position(), place->rotation(), place), 0.3);
}
// Gives `place` the muzzle's height, measured in the frame of the muzzle's parent. With an
// unrotated, unscaled parent at height 2 and the muzzle 1 above it, a place at height 0 becomes -2
// locally, is set to 1 and comes back at height 3.
Vec3 MonsterShot::atMuzzleHeight(Vec3 place) const {
  auto frame = muzzle ? muzzle->parent() : nullptr;
  if (!frame) return muzzle ? Vec3{place.x, muzzle->position().y, place.z} : place;
  Vec3 local = frame->toLocal(place);
  local.y = muzzle->localPosition().y;
  return frame->toWorld(local);
}

Ref<Bullet> MonsterShot::create(Vec3 aim) const {
  auto pools = SpawnManager::Instance();
  if (!bulletPrefab || !muzzle) return nullptr;
  auto made = pools ? pools->GetSpawnObjectByPrefab(bulletPrefab, false) : world.copy(bulletPrefab);
  auto bullet = made ? made->get<Bullet>() : nullptr;
  if (!bullet) return nullptr;
  made->setPosition(muzzle->position());
  made->lookAt(aim);
  made->setActive(true);
  bullet->type = type;
  bullet->owner = BulletOwner::怪物;
  bullet->speed = speed;
  bullet->range = distance(muzzle->position(), aim);
  // A pooled bullet may still hold the drift of an earlier miss, and `missBy` leaves both fields
  // alone on a hit.
  bullet->secondMoveDir = {};
  bullet->secondDirDistance = 0;
  bullet->damage = damage;
  return bullet;
}
float MonsterShot::drawMiss() const {
  // With `hitRate` 0.7 and `bulletOffset` 2, a draw of 0.8 misses by 2 to 3 to either side.
  if (Random::value() <= hitRate) return 0;
  float side = Random::value() < 0.5f ? 1 : -1;
  return side * Random::range(bulletOffset, bulletOffset * 1.5f);
}
void MonsterShot::missBy(Bullet& bullet, Vec3& aim, float offset) const {
  Vec3 aside = target->right() * offset;
  aim += aside;
  // The aim has moved for all types by now, but just these two also get a sideways drift. The
  // distance is positive and the direction holds the sign.
  if (offset == 0 || (type != BulletType::直线 && type != BulletType::水平曲线)) return;
  bullet.secondDirDistance = aside.length();
  bullet.secondMoveDir = aside.normalized();
}

// ---- Attacks without parameters in the graph --------------------------------------------------------
void MonsterAttack::onEnable() { monsterCtrl = get<MonsterControl>(); }

Ref<ClipState> MonsterAttack::attackState() {
  return monsterAnim && attackAnim ? monsterAnim->state(attackAnim->name) : nullptr;
}

void MonsterAttack::UpdateAttack() {
  auto state = attackState();
  if (!state) return;
  if (!startAttack) return wait();
  // A stopped clip counts as finished. If a slow frame jumps from 0.4 to the end with
  // `attackFrame` at 0.5, the attack still happens and the round ends in the same call.
  float reached = state->isPlaying() ? state->normalizedTime() : 1;
  if (reached > attackFrame && !attacked && (attackType == MonsterAttakType::远程 || damage > 0)) {
    attacked = true;
    attackType == MonsterAttakType::远程 ? CreateBullet() : DoAttack();
  }
  if (reached > 0.9f) endRound(*state);
}
void MonsterAttack::wait() {
  shootTimer += Time::delta;
  if (attackType != MonsterAttakType::远程) return;  // who strikes is told when
  auto hero = PlayerControl::Instance();
  auto& model = monsterAnim->object();
  if (hero) {
    Quat facing = Quat::looking(hero->object().position() - model.position());
    model.setRotation(slerp(model.rotation(), facing, clamp01(Time::delta * 3)));
  }
  // The timer stands still during a round, so the cooldown runs from the end of one attack to the
  // start of the next.
  if (shootTimer <= attackCDTime) return;
  startAttack = true;
  attacked = false;
  shootTimer = 0;
  PlayAttackAnim();
}
void MonsterAttack::endRound(ClipState& state) {
  startAttack = attacked = false;
  state.time = 0;
  if (idleAnim) monsterAnim->play(idleAnim->name);
  if (attackType == MonsterAttakType::远程 && mWeaponPart) mWeaponPart->PlayIdleAni();
}

void MonsterAttack::Reset() {
  if (auto state = attackState(); state && startAttack && state->isPlaying()) state->time = 0;
  startAttack = attacked = false;
  shootTimer = 0;
}
void MonsterAttack::PlayAttackAnim() {
  if (monsterAnim && attackAnim) monsterAnim->play(attackAnim->name);
  if (mWeaponPart) mWeaponPart->PlayAttackAni();
}
void MonsterAttack::DoAttack() {
  if (monsterCtrl) strike(*this, monsterCtrl->targetTrans, damage, Need::None);
}

void MonsterAttack::CreateBullet() {
  auto hero = PlayerControl::Instance();
  if (!hero || !monsterAnim) return;
  MonsterShot::flash(fireParticle, &monsterAnim->object());
  MonsterShot shot{bulletPrefab, firePoint, &hero->object(), bulletType, bulletSpeed, damage, hitRate, bulletOffset};
  Vec3 aim = shot.atMuzzleHeight(hero->object().position());
  auto bullet = shot.create(aim);
  if (!bullet) return;
  shot.missBy(*bullet, aim, shot.drawMiss());
  bullet->Init(aim, 0, nullptr);
}

void MonsterAttack::RecycleMonster() {
  GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(monsterCtrl));
  // `MonsterControl::AddDieCount` counts a monster while this flag is set, so clearing it keeps a
  // later call from counting the same monster twice.
  if (monsterCtrl) monsterCtrl->isBornInWave = false;  // counted below
  if (MonsterManager::Instance) MonsterManager::Instance->RemoveMonsterOutGround(&object(), 1);
}

// ---- Weapons with clips of their own ----------------------------------------------------------------
void MonsterWeaponPart::onFrame() {
  curAnimClipName = MonsterControl::GetCurrentPlayingAnimationClip(weaponAnim);
  auto state = curAnimClipName.empty() ? nullptr : weaponAnim->state(curAnimClipName);
  if (!state) return;
  if (!Master::IsGameRun()) {
    // The first stopped frame moves the speed, say 1.5, into `preAnimSpeed`. Later stopped frames
    // see 0 and leave it there, and the first running frame puts 1.5 back. A clip that was already
    // standing still has nothing stored and stays still.
    if (state->speed > 0.01f) preAnimSpeed = std::exchange(state->speed, 0.f);
  } else if (state->speed < 0.01f && preAnimSpeed > 0.01f) {
    state->speed = std::exchange(preAnimSpeed, 0.f);
  }
}
void MonsterWeaponPart::play(Ref<Clip> clip) {
  if (weaponAnim && clip) weaponAnim->play(clip->name);
}
void MonsterWeaponPart::SetMoveAniTime(float time) {
  if (auto state = weaponAnim && moveAni ? weaponAnim->state(moveAni->name) : nullptr) state->time = time;
}

// ---- Calls of clips ---------------------------------------------------------------------------------
void MonsterAnimReceiver::DoAttack(int attackId) { VelkarLog::Log("DoAttack : ", attackId); }
void MonsterAnimReceiver::EndAttack() { VelkarLog::Log("EndAttack "); }
void MonsterAnimReceiver::CreateMonster() {
  // The clip's call is passed to the parent, where `MonsterControl::ThrowLittlrMonster` can answer
  // it.
  if (auto monster = object().parent()) monster->send("ThrowLittlrMonster", Need::None);
}

}  // namespace game
