#include "game/run/player/AnimatorControl.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAnimationEventReceiver.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(AnimatorControl)

static Ref<Character> heroCharacter() {
  auto player = PlayerControl::Instance();
  return player ? player->character : nullptr;
}

// ---- The state graph -----------------------------------------------------------------------------------
void AnimatorControl::onCreate() {
  Init();
  if (animator) animator->object().getOrAdd<PlayerAnimationEventReceiver>();  // receives the clips' animation events
}
void AnimatorControl::Init() { animator = object().getInChildren<Animator>(true); }
void AnimatorControl::ResetAnimator(std::string name) {
  auto model = object().findDescendant(name);
  animator = model ? model->getInChildren<Animator>(true) : nullptr;
}

void AnimatorControl::trigger(HashedName name) {
  if (animator) animator->setTrigger(name);
}
void AnimatorControl::clear(HashedName name) {
  if (animator) animator->resetTrigger(name);
}
void AnimatorControl::set(HashedName name, int value) {
  if (animator) animator->setInt(name, value);
}
void AnimatorControl::set(HashedName name, float value) {
  if (animator) animator->setFloat(name, value);
}
void AnimatorControl::set(HashedName name, bool value) {
  if (animator) animator->setBool(name, value);
}

bool AnimatorControl::IsInState(std::string tag) const {
  return animator && (animator->current().hasTag(tag) || animator->next().hasTag(tag));
}
bool AnimatorControl::isCharging() const { return IsInState("Acc"); }

void AnimatorControl::Reset() {
  for (HashedName name : {"HitTrigger", "RollTrigger", "JumpTrigger", "TurnTrigger", "FlyTrigger", "AccTrigger",
                          "HurtTrigger", "HighJumpTrigger", "InAirTrigger", "ResurrectionTrigger"})
    clear(name);
}

void AnimatorControl::setStance(Stance stance) {
  set("isRollLoop", stance == Stance::Rolls);
  set("IsRide", stance == Stance::Rides);
  set("IsRideShip", stance == Stance::OnAirShip);
  set("IsFly", stance == Stance::Flies);
  bool stands = stance == Stance::Stands;
  if (animator && stands != animator->getBool("IsPlayIdle")) stands ? playIdle(1) : PlayRunAni();
}

// ---- Parameters that are reset at the end of the frame, so that the state graph reacts only once ----
Routine AnimatorControl::doChangeRunAni(int aniId) {
  set("Run_Ani_Id", aniId);
  co_await endOfFrame();
  set("Run_Ani_Id", 0);
}
Routine AnimatorControl::ResetIdleAniId() {
  co_await endOfFrame();
  set("Idle_Ani_Id", 0);
}
Routine AnimatorControl::doStopSkill() {
  set("IsSkillOver", true);
  co_await endOfFrame();
  set("IsSkillOver", false);
}
Routine AnimatorControl::playRollAni() {
  set("RollID", Random::range(1, 3));
  trigger("RollTrigger");
  clear("HitTrigger");
  co_await endOfFrame();
  clear("RollTrigger");
}
Routine AnimatorControl::FlyIdle() {
  trigger("FlyIdleTrigger");
  co_await endOfFrame();
  clear("FlyIdleTrigger");
}
Routine AnimatorControl::PlayAccAttack(float aTime) {
  trigger("AccAttackTrigger");
  co_await endOfFrame();
  clear("AccAttackTrigger");
  co_await seconds(aTime);
  trigger("AccAttackStopTrigger");
  co_await endOfFrame();
  clear("AccAttackStopTrigger");
}
Routine AnimatorControl::doSkillAni(int aniId) {
  set("IsFallToGround", false);
  set("IsUseSkill", true);
  set("Skill_Ani_Id", aniId);
  trigger("UsePetSkillTrigger");
  co_await seconds(0.1);
}

// ---- On the ground -------------------------------------------------------------------------------------
void AnimatorControl::onFrame() { varyRunAni(tempT, changeRunAniTime, changeRunAniProb); }
void AnimatorControl::varyRunAni(float& sinceDraw, float interval, int chance) {
  sinceDraw += Time::delta;
  if (sinceDraw < interval) return;
  sinceDraw = 0;
  if (Random::range(0, 100) <= chance) changeRunAni(Random::range(1, 3));
}

void AnimatorControl::SetRunSpeed(float speed) {
  if (speed < 0) return;
  set("runSpeed", speed);
  runAnimSpeed = speed;
}
void AnimatorControl::SetWeaponPos(float weaPos) { set("weaponPos", weaPos); }
void AnimatorControl::changeRunAni(int aniId) {
  set("PetID", GameDataManager::getCurrentPetIndex() + 1);
  startRoutine(doChangeRunAni(aniId));
}
void AnimatorControl::PlayRunAni() {
  trigger("StartRunTrigger");
  set("IsPlayIdle", false);
}
void AnimatorControl::PlayRunToIdle() { trigger("RunToIdleTrigger"); }
void AnimatorControl::playIdle(int idleId) {
  set("Idle_Ani_Id", idleId);
  set("IsPlayIdle", true);
  clear("StartRunTrigger");
  startRoutine(ResetIdleAniId());
}
void AnimatorControl::playAcc() { trigger("AccTrigger"); }
void AnimatorControl::playTurnLeft(int) {
  set("TurnID", 1);
  trigger("TurnTrigger");
}
void AnimatorControl::playTurnRight(int) {
  set("TurnID", 2);
  trigger("TurnTrigger");
}
void AnimatorControl::playJump() {
  if (isCharging()) return;
  set("JumpID", Random::range(1, 3));
  trigger("JumpTrigger");
  clear("HitTrigger");
}
void AnimatorControl::playRoll() {
  if (!isCharging()) startRoutine(playRollAni());
}
void AnimatorControl::PlayRollLoop() {
  set("isRollLoop", true);
  if (auto character = heroCharacter()) character->isRollLoop = true;
}
void AnimatorControl::StopRollLoop() {
  set("isRollLoop", false);
  if (auto character = heroCharacter()) character->isRollLoop = false;
}
void AnimatorControl::playHurt() { trigger("HurtTrigger"); }
void AnimatorControl::playDead(int) {
  VelkarLog::Log(object().name + "__playDead");
  trigger("DeadTrigger");
}
void AnimatorControl::playResurrection(int playerLife) {
  VelkarLog::Log(object().name + "__playResurrection:" + std::to_string(playerLife));
  trigger("ResurrectionTrigger");
}
void AnimatorControl::playRide() {
  set("isRollLoop", false);
  set("IsRide", true);
}
void AnimatorControl::stopPlayRide() {
  set("IsRide", false);
  if (auto character = heroCharacter(); character && character->isRollLoop) PlayRollLoop();
}

// ---- In the air ----------------------------------------------------------------------------------------
void AnimatorControl::playHighJump() {
  clear("GroundedTrigger");
  trigger("HighJumpTrigger");
  set("IsInAir", false);
}
void AnimatorControl::playRiseToAir() {
  clear("FlyTrigger");
  clear("GroundedTrigger");
  trigger("InAirTrigger");
  set("IsInAir", true);
  if (auto character = heroCharacter()) character->isInArir = true;
  if (auto rig = CameraFollow::Instance) rig->StartHighJumpEffect();
}
void AnimatorControl::playFallToGround() {
  trigger("GroundedTrigger");
  clear("HighJumpTrigger");
  clear("TurnTrigger");
  set("IsInAir", false);
  if (auto rig = CameraFollow::Instance) rig->StopHighJumpEffect();
  if (auto character = heroCharacter()) character->isInArir = false;
}
void AnimatorControl::playSkillAni(int aniId) {
  if (aniId != 8) return;
  set("IsFly", true);
  trigger("FlyTrigger");
}
void AnimatorControl::stopSkill() { startRoutine(doStopSkill()); }
void AnimatorControl::PlayFlyIdle() {
  if (auto rig = CameraFollow::Instance) rig->StopHighJumpEffect();
  startRoutine(FlyIdle());
}
void AnimatorControl::playRideAirShip() { set("IsRideShip", true); }
void AnimatorControl::stopPlayRideAirShip() { set("IsRideShip", false); }

// ---- Fighting ------------------------------------------------------------------------------------------
void AnimatorControl::playHitEnemy() {
  if (isCharging()) return;
  auto player = PlayerControl::Instance();
  if (player && player->attackCtrl) set("HitID", player->attackCtrl->AttackAnimID);
  trigger("HitTrigger");
  MusicManager::PlayOneShotGame("人物跑酷中击打怪物音", false, 0);
}
void AnimatorControl::PlayHunkerAnim() {
  Master::canPause = false;
  trigger("HunkerTrigger");
}
void AnimatorControl::PlayFireAni() {
  PlayFireAni(Master::gameMode == GameMode::Defense || GroundManager::isRoadReversed() ? 2 : 1);
}
void AnimatorControl::PlayFireAni(int aniId) {
  trigger("ShootTrigger");
  set("Shoot_Ani_Id", aniId);
}
void AnimatorControl::StopFireAni() {
  if (Master::gameMode == GameMode::NormalRun || Master::gameMode == GameMode::SplineRun) set("Shoot_Ani_Id", 0);
  if (Master::gameMode == GameMode::Defense) set("Shoot_Ani_Id", -1);
}
void AnimatorControl::PlayUpTank() { trigger("UpTankTrigger"); }
void AnimatorControl::PlayAccHit(float accTime) { startRoutine(PlayAccAttack(accTime)); }

// ---- Cutscenes and menus ------------------------------------------------------------------------------
void AnimatorControl::PlayStartAnim() {
  set("RoleId", GameDataManager::getCurrentRoleIndex());
  trigger("OpeningTrigger");
}
void AnimatorControl::PlayOpenAni(int aniId) {
  trigger("OpeningTrigger");
  set("Open_Ani_Id", aniId);
}
void AnimatorControl::PlayEndofChangeScene() { trigger("EndChangeSceneTrigger"); }
void AnimatorControl::playSelectRoleAni(int roleId) {
  set("Idle_Ani_Id", roleId);
  trigger("IsPlaySelectRole");
}
void AnimatorControl::playNeedPet() { trigger("IsNeedPetAni"); }
void AnimatorControl::playMissionSuccess(int) { trigger("VictoryTrigger"); }
void AnimatorControl::playMissionFailed(int) { trigger("FailedTrigger"); }

}  // namespace game
