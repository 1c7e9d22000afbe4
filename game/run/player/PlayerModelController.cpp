/*
 * Connects a runner's model to its animations, equipment and game events. `onCreate` subscribes to
 * the dispatcher, and `Init` later links the model and its runner to each other, then sets up
 * weapon and wings. Event handlers compare the event's runner with `charactorCtrl` and pass what
 * remains to `aniControl`, which plays the animation. The pose methods pass calls on to
 * `aniControl` directly, while turns about the up axis run as a routine over several frames.
 */
#include "game/run/player/PlayerModelController.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/run/level/LevelCGCtrl.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Running.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/SkillControl.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(PlayerModelController::VRNParticleConfig)
REGISTER(PlayerModelController)

// ---- Creation and removal ------------------------------------------------------------------------------
void PlayerModelController::onCreate() {
  // Only looks for a control that is already on the object. If there is none, `aniControl` stays
  // null until `InitAniControl` adds one, so the event handlers must check it.
  if (!aniControl) aniControl = get<AnimatorControl>();
  trans = &object();
  // Don't wait for `onStart`, because a new model would miss the events that are sent before it.
  listen(GameEventDispatcher::addListener);
}
void PlayerModelController::onDestroy() { listen(GameEventDispatcher::removeListener); }
// Adding and removing share this list, so a new event needs one line here and can't stay
// registered after the model is destroyed.
void PlayerModelController::listen(void (*change)(std::string_view tag, const OnGameEvent&)) {
  change(AnimatorEvent::Name, {this, &PlayerModelController::onAnimatorEvent});
  change(CharacterAccEvent::Name, {this, &PlayerModelController::onAccEvent});
  change(CharacterAccHitEvent::Name, {this, &PlayerModelController::OnAccHitEvent});
  change(CharacterHitPetBossEvent::Name, {this, &PlayerModelController::OnHitPetBoss});
}
void PlayerModelController::onFrame() {
  // Covers a share of the remaining angle each frame, so the turn slows down towards the end. With
  // frames of 0.02 s the share is 6%: 180 degrees become 169.2, then about 159.
  if (doPlayerReverse) object().setLocalRotation(slerp(object().localRotation(), Quat::identity, Time::delta * 3));
}

// ---- Set-up and equipment ------------------------------------------------------------------------------
void PlayerModelController::Init(Ref<CharacterControl> runner, bool) {
  charactorCtrl = runner;
  // Must come before the links and `CheckWeapon`, which both use `aniControl`.
  InitAniControl();
  if (charactorCtrl) {
    charactorCtrl->playerAnimCtrl = aniControl;
    charactorCtrl->playerModelCtrl = this;
  }
  CheckWeapon();
  CheckWings();
}
void PlayerModelController::InitAniControl() {
  // A control that already exists is kept as it is; only one added here gets its `Init` call.
  if (aniControl) return;
  aniControl = object().add<AnimatorControl>();
  aniControl->Init();
}

static void setAllActive(const std::vector<Ref<SceneObject>>& objects, bool isShown) {
  for (auto& o : objects)
    if (o) o->setActive(isShown);
}

void PlayerModelController::CheckWeapon() {
  // Without the interface, the weapon and `weaponPos` keep their previous state. `roleIndex` must
  // be set before this call, because it selects the weapon position.
  if (!KVUIInterface::instance) return;
  weaponPos = KVUIInterface::instance->GetWeaponPos(roleIndex);
  setAllActive(weapon, weaponPos > 0);
  if (aniControl) aniControl->SetWeaponPos(float(weaponPos));
}
void PlayerModelController::ShowWeapon() { setAllActive(weapon, true); }
// Leaves `weaponPos` unchanged and only tells the animator that the hands are empty. `CheckWeapon`
// reverses this.
void PlayerModelController::UnloadWeapon() {
  setAllActive(weapon, false);
  if (aniControl) aniControl->SetWeaponPos(0);
}
void PlayerModelController::CheckWings() {
  // A missing manager counts as having no wings.
  is_ShowWings = WingsManager::instance && WingsManager::instance->IsGetCurrentWings();
  if (objPlayerWings) objPlayerWings->setActive(is_ShowWings);
}
void PlayerModelController::ChangeModelScale(float scale) { object().setLocalScale(Vec3::one * scale); }
// Reads the current scale, so after `ChangeModelScale(2)` it returns 2. One axis is enough because
// that method scales all three equally.
float PlayerModelController::GetOriHeroScale() const { return object().localScale().x; }

// ---- Poses ---------------------------------------------------------------------------------------------
void PlayerModelController::playIdleAni(int aniId) { aniControl->playIdle(aniId); }
void PlayerModelController::PlayRunAni() { aniControl->PlayRunAni(); }
void PlayerModelController::PlayOpenAni(int id) { aniControl->PlayOpenAni(id); }
void PlayerModelController::playSelectRoleAni(int roleId) { aniControl->playSelectRoleAni(roleId); }
void PlayerModelController::PlayRoleFailAnim() { aniControl->playMissionFailed(Random::range(1, 3)); }
void PlayerModelController::startFlyByPet() { aniControl->playSkillAni(4); }
void PlayerModelController::startDriver() {
  isDriver = true;
  if (aniControl) aniControl->playRide();
}
void PlayerModelController::endDriver() {
  isDriver = false;
  if (aniControl) aniControl->stopPlayRide();
}
// Shares `isDriver` with `startDriver`, so the flag doesn't tell which ride is playing. End each
// ride with its own method, because the stop calls differ.
void PlayerModelController::startDriveAirShip() {
  isDriver = true;
  if (aniControl) aniControl->playRideAirShip();
}
void PlayerModelController::endDriveAirShip() {
  isDriver = false;
  if (aniControl) aniControl->stopPlayRideAirShip();
}
bool PlayerModelController::IsPlayRunAni() const {
  static constexpr HashedName run = "Run", shootRun = "ShootRun";
  if (!object().isActive() || !aniControl || !aniControl->animator) return false;
  auto state = aniControl->animator->current();
  return state.hasTag(run) || state.hasTag(shootRun);
}

// ---- Events --------------------------------------------------------------------------------------------
void PlayerModelController::onAnimatorEvent(Ref<Object> sender, const GameEvent& event) {
  if (!aniControl) return;
  // Ignores events from other runners.
  if (auto runner = as<CharacterControl>(sender); runner && runner != charactorCtrl) return;
  // The cast relies on `listen` registering this handler under `AnimatorEvent::Name` only.
  auto& evt = static_cast<const AnimatorEvent&>(event);
  auto character = charactorCtrl ? charactorCtrl->character : nullptr;
  // While the character flies, turns with param 1 are skipped; turns with other params still play.
  bool isTurningBackInFlight = evt.param == 1 && character && character->isFly;
  auto player = PlayerControl::Instance();
  switch (evt.eventType) {
    case AnimatorEventType::Turn_Left:
      if (!isTurningBackInFlight) aniControl->playTurnLeft(evt.param);
      break;
    case AnimatorEventType::Turn_Right:
      if (!isTurningBackInFlight) aniControl->playTurnRight(evt.param);
      break;
    case AnimatorEventType::Jump: return aniControl->playJump();
    case AnimatorEventType::HighJump: return aniControl->playHighJump();
    case AnimatorEventType::Roll: return aniControl->playRoll();
    case AnimatorEventType::Hurt:
      // Ends the ride before the hurt animation starts.
      if (character && character->isRide && character->skillCtrl) character->skillCtrl->EndRideDriver();
      return aniControl->playHurt();
    case AnimatorEventType::Dead: return aniControl->playDead(evt.param);
    case AnimatorEventType::Resurrection: return aniControl->playResurrection(evt.param);
    case AnimatorEventType::Rise_To_Air:
      if (player && player->character && player->character->isRide && SkillControl::instance)
        SkillControl::instance->EndRideDriver();
      return aniControl->playRiseToAir();
    case AnimatorEventType::Fall_To_Ground: return aniControl->playFallToGround();
    case AnimatorEventType::Use_Skill:
      // Skills 4 and 9 get no animation from this event. `startFlyByPet` plays animation 4
      // directly.
      if (evt.param != 4 && evt.param != 9) aniControl->playSkillAni(evt.param);
      break;
    case AnimatorEventType::Role_Idle:
      // Plays only for events without a sender, so even one from this model's own runner is
      // ignored. `Need_Pet` follows the same rule.
      if (!sender) aniControl->playIdle(evt.param);
      break;
    case AnimatorEventType::Need_Pet:
      if (!sender) aniControl->playNeedPet();
      break;
    case AnimatorEventType::Mission_Success: return aniControl->playMissionSuccess(evt.param);
    case AnimatorEventType::Mission_Failed: return aniControl->playMissionFailed(evt.param);
    case AnimatorEventType::HitEnemy: return aniControl->playHitEnemy();
    case AnimatorEventType::RollLoop: return evt.param == 1 ? aniControl->PlayRollLoop() : aniControl->StopRollLoop();
    case AnimatorEventType::Up轴转向:
      // `DoUpAxisRot` reads the speed every frame, so a new event also changes a turn that is
      // under way, and a speed of 0 or less ends it.
      rotSpeed = evt.secondParam;
      if (player && player->playerModelCtrl == this) startRoutine(DoUpAxisRot(float(evt.param)));
      break;
    case AnimatorEventType::从跑到待机: return aniControl->PlayRunToIdle();
    case AnimatorEventType::上坦克: return aniControl->PlayUpTank();
    case AnimatorEventType::人物反向: return DoPlayerReverse();
    case AnimatorEventType::飞行漂浮待机: return aniControl->PlayFlyIdle();
    default: break;
  }
}

void PlayerModelController::onAccEvent(Ref<Object>, const GameEvent& event) {
  auto& evt = static_cast<const CharacterAccEvent&>(event);
  // The null check matters: without it, an event with no character would match a model that has no
  // runner yet.
  if (evt.isAcc && aniControl && evt.characterCtrl && evt.characterCtrl == charactorCtrl) aniControl->playAcc();
}
void PlayerModelController::OnAccHitEvent(Ref<Object>, const GameEvent& event) {
  auto& evt = static_cast<const CharacterAccHitEvent&>(event);
  // Past this line `charactorCtrl` can't be null, because it equals a character that isn't null.
  if (!evt.isAcc || !evt.characterCtrl || evt.characterCtrl != charactorCtrl) return;
  if (aniControl) aniControl->PlayAccHit(evt.accTime);
  if (charactorCtrl->running) charactorCtrl->running->StartHitAcc(evt.accTime, evt.maxSpeed);
}
void PlayerModelController::OnHitPetBoss(Ref<Object>, const GameEvent& event) {
  auto& evt = static_cast<const CharacterHitPetBossEvent&>(event);
  if (!evt.characterCtrl || evt.characterCtrl != charactorCtrl || !HitPetBossPar) return;
  // Works on a copy, so the template can be used for the next hit. The zero local position puts
  // the copy at the origin of its parent.
  auto effect = copy(HitPetBossPar, HitPetBossTran);
  effect->setLocalPosition(Vec3::zero);
  destroy(effect, LevelCGCtrl::effectDuration);
}

// Turns the model by `angle` degrees relative to where it stands; a negative angle turns it the
// other way. At 180 degrees per second and 0.02 s a frame, each step is 3.6 degrees, so 90 degrees
// take 25 frames.
Routine PlayerModelController::DoUpAxisRot(float angle) {
  float turned = 0;
  while (rotSpeed > 0 && std::abs(angle - turned) > 0.1f) {
    // `exchange` returns the old value, so `turned - before` is this frame's step. `moveTowards`
    // stops at `angle`, so the last step can't overshoot.
    float before = std::exchange(turned, moveTowards(turned, angle, Time::delta * rotSpeed));
    Vec3 up = object().up();
    object().rotateAround(object().position(), up, turned - before);
    // The shadow gets the same step about its own position, which keeps it in line with the model.
    // Only the player's model starts this routine, so the shadow belongs to it.
    auto player = PlayerControl::Instance();
    if (player && player->ShadowContainer)
      player->ShadowContainer->rotateAround(player->ShadowContainer->position(), up, turned - before);
    co_await nextFrame();
  }
}

}  // namespace game
