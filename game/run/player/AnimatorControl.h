// The one way by which gameplay asks a model for an animation: requests become parameters of its state graph.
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
  void onCreate() override;  // binds the state graph found below
  void onFrame() override;   // now and then another way to run

  void Init();
  void ResetAnimator(std::string name);  // binds the one below the child of that name

  void keep(Stance);  // what the graph comes back to after all else; to be told again and again

  // ---- On the ground ----
  void SetRunSpeed(float speed);  // below 0: no change
  void SetWeaponPos(float weaPos);
  void changeRunAni(int aniId);  // for once
  // Each `interval` seconds, which `sinceDraw` counts, a draw of 0 to 99 up to `chance` changes the run.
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
  void playSkillAni(int aniId);  // 8: flying; no other has an animation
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
  void PlayAccHit(float accTime);  // charges for so many seconds

  // ---- Shows ----
  void PlayStartAnim();
  void PlayOpenAni(int aniId);
  void PlayEndofChangeScene();
  void playSelectRoleAni(int roleId);
  void playNeedPet();
  void playMissionSuccess(int aniId);
  void playMissionFailed(int aniId);

  bool IsInState(std::string tag) const;  // plays one of that tag, or is on its way into one
  void Reset();                           // forgets requests that no state has taken yet

  Ref<Animator> animator;
  float runAnimSpeed = 0;
  float changeRunAniTime = 3;  // seconds from draw to draw
  int changeRunAniProb = 80;   // a draw of 0 to 99 up to this changes the run
  float tempT = 0;             // since the last draw
  float runSpeed = 1;

 private:
  // Without a state graph nothing happens, as with a graph that lacks the parameter.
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
