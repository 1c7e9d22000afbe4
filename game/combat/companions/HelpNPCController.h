// A summoned ally: hunts the monsters on the screen by itself for a while, then vanishes. Nothing hurts him.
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
  static inline Ref<HelpNPCController> instance;  // the one made last
  void onCreate() override;
  void onFrame() override;

  void StartAutoAttack(int role) { Init(role); }
  void Init(int role);
  void DoAttack();  // by its clip: the blow lands
  void OnHurt(float /*damage*/) {}
  void HideAttackEffect();
  void playSucessAni();

  Ref<Animator> anim;
  float lifeTime = 20, lifeTimer = 0;          // seconds of running time, and of those past
  float searchRange = 30, AttackRange = 1.5f;  // he strikes from a unit farther
  float AttackCDTime = 1, timer = 0;           // timer: below 0 until he can strike again
  float damage = 10;
  float WaitTime = 0.5f, waitTime = 0;  // between searches
  MechNpcStats stat = MechNpcStats::停止;
  Ref<SceneObject> attackTarget;
  int roleIndex = 0;
  int useWeaponId = 0;  // 1: with his weapon
  HELPNPCType helpNpcType{};
  std::vector<Ref<SceneObject>> weaponParts;
  Ref<SceneObject> hurtEffect, dieEffect;
  float oriMoveSpeed = 12;
  Ref<SceneObject> normalMechModel, advanceMechModel;  // by the role's armour
  DISABLETYPE disabletype{};                           // how his end is told
  Ref<ClipPlayer> leftTimeAnim;
  std::vector<Ref<Renderer>> renders;  // what blinks: none given means all
  float flashtime = 0;                 // left of it
  std::vector<Ref<AudioClip>> atkAudios;
  bool PauseUpdate = false;
  Ref<SceneObject> attackEffect;

 private:
  void CheckWeapon();
  void enter(MechNpcStats);
  void freeze(bool isFrozen);
  void announceEnd();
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
  bool isNear() const;
  bool isClipOver() const;
  bool hasStruck_ = false;  // the clip of the blow was seen
};

class HelpNPCAnimReceiver final : public Component {  // stands beside the animator
 public:
  COMPONENT(HelpNPCAnimReceiver, Component, helpNpcCtrl, DoAttack)
  Ref<HelpNPCController> helpNpcCtrl;
  void DoAttack() {
    if (helpNpcCtrl) helpNpcCtrl->DoAttack();
  }
};

}  // namespace game
