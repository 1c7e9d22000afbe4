// Monster attacks whose parameters are set on a component instead of in a behaviour graph.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/enemies/monster/MonsterShot.h"

namespace engine {
class Clip;
class ClipPlayer;
class ClipState;
}  // namespace engine

namespace game {

class MonsterControl;
class MonsterWeaponPart;
enum class BulletType : int;

class MonsterAttack final : public Component {
 public:
  COMPONENT(MonsterAttack, Component, monsterAnim, attackAnim, idleAnim, bulletPrefab, fireParticle, attackType,
            bulletType, bulletSpeed, bulletOffset, attackCDTime, damage, attackFrame, firePoint, hitRate, mWeaponPart,
            startAttack, UpdateAttack, Reset, PlayAttackAnim, DoAttack, CreateBullet, RecycleMonster)
  void onEnable() override;

  void UpdateAttack();  // must be called every frame
  void Reset();
  void PlayAttackAnim();
  void DoAttack();
  void CreateBullet();
  void RecycleMonster();

  Ref<ClipPlayer> monsterAnim;
  Ref<Clip> attackAnim, idleAnim;
  Ref<SceneObject> bulletPrefab, fireParticle, firePoint;
  MonsterAttakType attackType = MonsterAttakType::近战;
  BulletType bulletType{};
  float bulletSpeed = 25, bulletOffset = 4, hitRate = 0.2f;
  float attackCDTime = 1;  // seconds from the end of a ranged attack to the start of the next one
  float damage = 1;
  float attackFrame = 0.3f;  // when the blow lands or the shot is fired, as a fraction of the animation
  float shootTimer = 0;
  bool startAttack = false;  // true while an attack is in progress
  bool attacked = false;     // whether the blow has landed or the shot has been fired
  Ref<MonsterWeaponPart> mWeaponPart;
  Ref<MonsterControl> monsterCtrl;

 private:
  Ref<ClipState> attackClipState();
  void wait();
  void endRound(ClipState&);
};

// A weapon with its own animations, which pause when the run does.
class MonsterWeaponPart final : public Component {
 public:
  COMPONENT(MonsterWeaponPart, Component, moveAni, attackAni, idleAni, weaponAnim, curAnimClipName, preAnimSpeed,
            PlayMoveAni, SetMoveAniTime, PlayIdleAni, PlayAttackAni)
  void onFrame() override;
  void PlayMoveAni() { play(moveAni); }
  void SetMoveAniTime(float time);
  void PlayIdleAni() { play(idleAni); }
  void PlayAttackAni() { play(attackAni); }

  Ref<Clip> moveAni, attackAni, idleAni;
  Ref<ClipPlayer> weaponAnim;
  std::string curAnimClipName;
  float preAnimSpeed = 0;  // speed of the clip before the pause

 private:
  void play(Ref<Clip>);
};

// Functions that the clips of a monster's model can call.
class MonsterAnimReceiver final : public Component {
 public:
  COMPONENT(MonsterAnimReceiver, Component, DoAttack, EndAttack, EndHurt, CreateMonster)
  void DoAttack(int attackId);
  void EndAttack();
  void EndHurt() {}
  void CreateMonster();
};

}  // namespace game
