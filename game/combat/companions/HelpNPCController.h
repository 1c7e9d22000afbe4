// A helper who is summoned during a run. The helper hunts the monsters on the screen, can't be hurt, and vanishes after
// a while. At present, only the developer panels summon helpers.
//
//   spawn("Players/FenloNpc_1", place)->get<HelpNPCController>()->StartAutoAttack(role);
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
class AudioClip;
class ClipPlayer;
class Renderer;
}  // namespace engine

namespace game {

ENUM(MechNpcStats, 停止, 待机, 移动, 攻击, 死亡, 开场)
ENUM(HELPNPCType, 助战机甲, 助战芬洛)
ENUM(DISABLETYPE, 闪烁, 倒计时)

class HelpNPCController final : public Component {
 public:
  COMPONENT(HelpNPCController, Component, anim, lifeTime, lifeTimer, searchRange, AttackRange, AttackCDTime, damage,
            WaitTime, waitTime, stat, attackTarget, timer, roleIndex, useWeaponId, helpNpcType, weaponParts, hurtEffect,
            dieEffect, oriMoveSpeed, normalMechModel, advanceMechModel, disabletype, leftTimeAnim, renders, flashtime,
            atkAudios, PauseUpdate, attackEffect, StartAutoAttack, Init, DoAttack, OnHurt, HideAttackEffect,
            playSucessAni)
  static inline Ref<HelpNPCController> instance;  // the most recently created helper
  void onCreate() override;
  void onFrame() override;

  void StartAutoAttack(int role) { Init(role); }
  void Init(int role);
  void DoAttack();  // called by the attack clip when the blow lands
  void OnHurt(float /*damage*/) {}
  void HideAttackEffect();
  void playSucessAni();

  Ref<Animator> anim;
  float lifeTime = 20;  // seconds until the helper vanishes, not counting pauses
  float lifeTimer = 0;  // seconds since the helper was summoned, not counting pauses
  float searchRange = 30;
  float AttackRange = 1.5f;  // how close the helper moves to the target; attacks can start 1 m farther away
  float AttackCDTime = 1;    // seconds to wait after each attack
  float timer = 0;           // negative while the helper has to wait before the next attack
  float damage = 10;
  float WaitTime = 0.5f;  // how long the helper stands still before searching for a target, in seconds
  float waitTime = 0;     // seconds waited so far
  MechNpcStats stat = MechNpcStats::停止;
  Ref<SceneObject> attackTarget;
  int roleIndex = 0;
  int useWeaponId = 0;  // 1 if the helper carries a weapon, otherwise 0; selects the idle and attack animations
  HELPNPCType helpNpcType{};
  std::vector<Ref<SceneObject>> weaponParts;
  Ref<SceneObject> hurtEffect, dieEffect;
  float oriMoveSpeed = 12;
  // The models of a helper mech: one for the first evolution stage of the hero's armour, and one for all later stages.
  Ref<SceneObject> normalMechModel, advanceMechModel;
  DISABLETYPE disabletype{};  // whether the helper blinks or shows a countdown before vanishing
  Ref<ClipPlayer> leftTimeAnim;
  std::vector<Ref<Renderer>> renders;  // the renderers that blink; by default, all of the helper's renderers
  float flashtime = 0;                 // seconds of blinking left
  std::vector<Ref<AudioClip>> atkAudios;
  bool PauseUpdate = false;
  Ref<SceneObject> attackEffect;

 private:
  void CheckWeapon();
  void enter(MechNpcStats);
  void freeze(bool isFrozen);
  void updateExpiryWarning();
  void step();
  void idle();
  void chase();
  void move();
  void fight();
  void search();
  void vanish();
  void blink();
  void faceCamera();
  bool hasTarget() const;
  bool isInAttackRange() const;
  bool isClipFinished() const;
  bool hasAttackStarted_ = false;
};

// Receives the calls from the helper's animation clips. This component must be on the same object as the Animator.
class HelpNPCAnimReceiver final : public Component {
 public:
  COMPONENT(HelpNPCAnimReceiver, Component, helpNpcCtrl, DoAttack)
  Ref<HelpNPCController> helpNpcCtrl;
  void DoAttack() {
    if (helpNpcCtrl) helpNpcCtrl->DoAttack();
  }
};

}  // namespace game
