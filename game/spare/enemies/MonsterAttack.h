// Attacks of monsters whose graph only says when.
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

  void UpdateAttack();  // one frame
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
  float attackCDTime = 1;  // between shots
  float damage = 1;
  float attackFrame = 0.3f;  // when it lands, as a share of the clip
  float shootTimer = 0;
  bool startAttack = false, attacked = false;  // a round is under way; it has landed
  Ref<MonsterWeaponPart> mWeaponPart;
  Ref<MonsterControl> monsterCtrl;

 private:
  Ref<ClipState> attackState();
  void wait();
  void endRound(ClipState&);
};

class MonsterWeaponPart final : public Component {  // a weapon with clips of its own; it stands while the run does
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
  float preAnimSpeed = 0;  // while it stands

 private:
  void play(Ref<Clip>);
};

class MonsterAnimReceiver final : public Component {  // what a model's clips call
 public:
  COMPONENT(MonsterAnimReceiver, Component, DoAttack, EndAttack, EndHurt, CreateMonster)
  void DoAttack(int attackId);
  void EndAttack();
  void EndHurt() {}
  void CreateMonster();
};

}  // namespace game
