// Plays a model's animations by setting parameters of its state graph.
#pragma once
#include "engine/core/Names.h"
#include "engine/motion/StateGraph.h"
#include "game/common/Common.h"
#include "game/run/player/Stance.h"

namespace engine {
class Animator;
}

namespace game {

class AnimatorControl final : public Component {
 public:
  COMPONENT(AnimatorControl, Component, animator, runAnimSpeed, changeRunAniTime, changeRunAniProb, tempT, runSpeed,
            Init, ResetAnimator, SetRunSpeed, SetWeaponPos, changeRunAni, PlayStartAnim, PlayOpenAni,
            PlayEndofChangeScene, playIdle, PlayRunAni, PlayRunToIdle, playSelectRoleAni, playNeedPet,
            playMissionSuccess, playMissionFailed, playAcc, playHurt, playDead, playResurrection, playTurnLeft,
            playTurnRight, playJump, playHighJump, playRoll, playRiseToAir, playFallToGround, playSkillAni, stopSkill,
            playRide, stopPlayRide, playRideAirShip, stopPlayRideAirShip, PlayRollLoop, StopRollLoop, playHitEnemy,
            PlayHunkerAnim, StopFireAni, PlayUpTank, PlayFlyIdle, PlayAccHit, IsInState, Reset)
  void onCreate() override;  // finds the animator on this object or its children
  void onFrame() override;   // switches to a random variant of the run animation from time to time

  void Init();
  void ResetAnimator(std::string name);  // switches to the animator of the child with this name

  void setStance(Stance);  // sets the pose that the model returns to after other animations; call it every frame

  // ---- On the ground ----
  void SetRunSpeed(float speed);  // 1 is the normal speed; negative values are ignored
  void SetWeaponPos(float weaPos);
  void changeRunAni(int aniId);  // plays a variant of the run animation once
  // Call this every frame. Every `interval` seconds, it plays a random variant of the run animation with a
  // probability of about `chance` percent. `sinceDraw` is its timer; the caller must keep it between calls.
  void varyRunAni(float& sinceDraw, float interval, int chance);
  void PlayRunAni();
  void PlayRunToIdle();
  void playIdle(int idleId);
  void playAcc();
  void playTurnLeft(int isTurnBack);
  void playTurnRight(int isTurnBack);
  void playJump();
  void playRoll();
  void PlayRollLoop();
  void StopRollLoop();
  void playHurt();
  void playDead(int deadAniId);
  void playResurrection(int playerLife);
  void playRide();
  void stopPlayRide();

  // ---- In the air ----
  void playHighJump();
  void playRiseToAir();
  void playFallToGround();
  void playSkillAni(int aniId);  // does nothing unless `aniId` is 8 (flying)
  void stopSkill();
  void PlayFlyIdle();
  void playRideAirShip();
  void stopPlayRideAirShip();

  // ---- Fighting ----
  void playHitEnemy();
  void PlayHunkerAnim();
  void PlayFireAni();
  void PlayFireAni(int aniId);
  void StopFireAni();
  void PlayUpTank();
  void PlayAccHit(float accTime);  // plays the animation of a charging attack for this many seconds

  // ---- Cutscenes and menus ----
  void PlayStartAnim();
  void PlayOpenAni(int aniId);
  void PlayEndofChangeScene();
  void playSelectRoleAni(int roleId);
  void playNeedPet();
  void playMissionSuccess(int aniId);
  void playMissionFailed(int aniId);

  bool IsInState(std::string tag) const;  // whether the current or the next state has this tag
  void Reset();                           // cancels pending movement, hit and revival animations

  Ref<Animator> animator;
  float runAnimSpeed = 0;
  float changeRunAniTime = 3;  // seconds between attempts to change the run animation
  int changeRunAniProb = 80;   // approximate percentage of attempts that succeed
  float tempT = 0;             // seconds since the last attempt
  float runSpeed = 1;

 private:
  // These functions do nothing if there is no state graph or if it doesn't have the parameter.
  void trigger(HashedName);
  void clear(HashedName);
  void set(HashedName, int);
  void set(HashedName, float);
  void set(HashedName, bool);
  bool isCharging() const;
  Routine doChangeRunAni(int aniId);
  Routine ResetIdleAniId();
  Routine doStopSkill();
  Routine playRollAni();
  Routine FlyIdle();
  Routine PlayAccAttack(float aTime);
  Routine doSkillAni(int aniId);
};

}  // namespace game
