#include "game/run/skills/SkillControl.h"

#include <cmath>

#include "engine/core/Program.h"
#include "game/camera/CameraEffects.h"
#include "game/combat/companions/ModelScaler.h"
#include "game/combat/companions/PetModelController.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/Running.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/CleanObstacleItem.h"
#include "game/run/skills/SkillManager.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/ground/RainbowManger.h"
#include "game/ui/bridge/AdditionManager.h"
#include "game/ui/bridge/RunScreens.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(SkillControl)

static constexpr Vec3 unknownPosition{0, 100, 0};
static constexpr double maxCutsceneDuration = 5;  // seconds

// Makes the hero, his pet and his ride play the skill's animation. Only `FLY_BY_ITEM` has one.
static void playSkillAnimation(SkillType type) {
  GameEventDispatcher::dispatcherEvent(PlayerControl::Instance(),
                                       AnimatorEvent(AnimatorEventType::Use_Skill, int(type), 0));
}
static void protect(float seconds) {
  if (Healthy::instance) Healthy::instance->SetInvincible(seconds);
}
static void discard(Ref<SceneObject>& effect) {
  if (effect) destroy(std::exchange(effect, nullptr));
}

// ---- Creation and removal ------------------------------------------------------------------------------
void SkillControl::onCreate() {
  instance = this;
  trans = &object();
  character = get<Character>();
  characterCtrl = get<CharacterControl>();
  playerContainer = object().getInChildren<ShipsControl>(true);
}
void SkillControl::onStart() {
  GameEventDispatcher::addListener(CharacterGetPropEvent::Name, {this, &SkillControl::OnCharacterGetProp});
  GameEventDispatcher::addListener(UsePetSkillEvent::Name, {this, &SkillControl::OnCharacterUsePetSkill});
}
void SkillControl::onDestroy() {
  GameEventDispatcher::removeListener(CharacterGetPropEvent::Name, {this, &SkillControl::OnCharacterGetProp});
  GameEventDispatcher::removeListener(UsePetSkillEvent::Name, {this, &SkillControl::OnCharacterUsePetSkill});
}

// Advances a buff's timer by one frame. Returns true if the buff has expired.
static bool advance(float& time, float duration) {
  time += Time::delta;
  return time > duration;
}
static void updatePropUseTime() {
  auto game = GameControl::Instance();
  if (game && game->isLevelMode) DynamicData::SetUsePropTime(DynamicData::UsePropTime() + Time::delta);
}

void SkillControl::onFrame() {
  if (Master::GameState != GameState::Running) return;
  if (character->isFly) {
    endShootMode();
    updatePropUseTime();
    if (advance(flyTime, flyDuration)) endSkill(SkillType::FLY_BY_ITEM);
  } else {
    character->isInvicinble.release(this);  // in case the flight ended without a call to `EndFly`
  }
  if (character->isMagnet) {
    updatePropUseTime();
    if (advance(magnetTime, magnetDuration)) endSkill(SkillType::MAGNET);
  }
  if (character->isShield) {
    updatePropUseTime();
    if (advance(shieldTime, shieldDuration)) endSkill(SkillType::SHIELD);
  }
  if (doubleDamageTimeLeft > 0) {
    doubleDamageTimeLeft -= Time::delta;
    if (doubleDamageTimeLeft <= 0) character->isShootDoubleDamage.release(this);
  }
  if (character->isRide && advance(rideTime, rideDuration)) EndRideDriver();
  doubleCoinsTimeLeft = std::max(doubleCoinsTimeLeft - Time::delta, 0.f);
  if (character->isSpeedUp) {
    updatePropUseTime();
    if (advance(speedUpTime, SpeedUpDuration)) endSkill(SkillType::SPEEDUP);
  }
}

// ---- Pickups and pet skills ----------------------------------------------------------------------------
void SkillControl::OnCharacterGetProp(Ref<Object>, const GameEvent& event) {
  auto& prop = const_cast<CharacterGetPropEvent&>(static_cast<const CharacterGetPropEvent&>(event));
  if (prop.characterCtrl && prop.characterCtrl != characterCtrl) return;  // a rival has taken the pickup
  if (prop.duration == 0) prop.duration = 10;
  VelkarLog::Log("OnCharacterGetProp:", prop.propType);
  auto& additions = AdditionManager::instance();
  float longer = 1 + additions.GetPropTimeAddition();
  bool hasOwnSound = prop.propType == PropSpawnType::Magnet || prop.propType == PropSpawnType::Shield;
  if (!hasOwnSound) MusicManager::PlayOneShotUI("道具音效", false, 0);
  switch (prop.propType) {
    case PropSpawnType::Magnet:
      prop.duration *= longer + additions.GetMagnetTimeAddition();
      return UseMagnet(prop.duration, SkillLauncher::PLAYER);
    case PropSpawnType::Flyer: return StartFly(prop.duration *= longer, 2);
    case PropSpawnType::PetItem: return onGotPetProp(int(std::floor(prop.duration)) - 1);
    case PropSpawnType::SkillItem: return GameEventDispatcher::dispatcherEvent(this, PickUpPropEvent(4));
    case PropSpawnType::Shield: return EquipShield(prop.duration *= longer + additions.GetShieldTimeAddition());
    case PropSpawnType::DoubleDamege: return DoubleDamage(prop.duration *= longer);
  }
}

void SkillControl::onGotPetProp(int petId) {
  VelkarLog::Log("onGotPetProp:", petId);
  GameDataManager::setVal(G_DataType::Tmp_Data3, petId);
  if (playerContainer && !playerContainer->isHavePet) {  // the hero may have got a pet since the pickup was placed
    GameDataManager::setVal(G_DataType::Pet_ID, petId);  // `CreatePet` creates the selected pet
    playerContainer->CreatePet();
  }
  GameEventDispatcher::dispatcherEvent(this, PickUpPetEvent(petId));
}

void SkillControl::OnCharacterUsePetSkill(Ref<Object>, const GameEvent& event) {
  VelkarLog::Log("OnCharacterUsePetSkill");
  auto skills = SkillManager::Instance();
  if (!skills || !skills->canUseSkill) return;
  gameEvent.emplace(static_cast<const UsePetSkillEvent&>(event));
  switch (gameEvent->skillType) {
    case SkillType::MAGNET:
    case SkillType::SPEEDUP:
    case SkillType::FLY_BY_PET:
    case SkillType::SHIELD:
    case SkillType::OBSTACLE_TO_GOLD: playSkillAnimation(gameEvent->skillType); return startSkillShow();
    case SkillType::CLEANOBSTACLE: return CreateSkillCG();
    case SkillType::RIDE_DRIVER:
      StartRideDriver(gameEvent->duration);
      return playSkillAnimation(SkillType::RIDE_DRIVER);
    case SkillType::RIDE_AIRSHIP: return playerContainer->StartRideAirShip();
    default: return;  // the game doesn't use the other skills
  }
}
void SkillControl::CreateSkillCG() {
  if (auto skills = SkillManager::Instance()) skills->CreateSkillCG();
}

// ---- The cutscene for a pet's skill -------------------------------------------------------------------
void SkillControl::startSkillShow() {
  DestroyAllParticle();
  if (!hasPet()) return onSkillShowOver();  // there is no pet to play the animation
  runHolder_ = playerContainer->petModelCtrl;
  RunKeeper::hold(runHolder_);
  cancelCalls("onSkillStartAniOver");
  // In case the pet is removed or its animation doesn't report its end.
  callLater("onSkillStartAniOver", maxCutsceneDuration);
}
void SkillControl::DestroyAllParticle() {
  discard(magicEffectObj);
  discard(magnetEffectObj);
  discard(shieldParticle);
}

void SkillControl::onSkillStartAniOver() {
  VelkarLog::Log("onSkillStartAniOver");
  cancelCalls("onSkillStartAniOver");
  stopRoutine("finishSkillShow");
  startRoutine(finishSkillShow());
}
Routine SkillControl::finishSkillShow() {
  if (!gameEvent) co_return;  // the pet hasn't used a skill yet
  if (gameEvent->skillType == SkillType::GrowUp) co_await playGrowthEffect();
  onSkillShowOver();
}
Routine SkillControl::playGrowthEffect() {
  replaceEffect(magicEffectObj, MagicEffectPrefab, &playerContainer->object(), {}, {});
  co_await seconds(1.5);
  ModelScaler::instance().ScaleMode(playerContainer->PlayerContainer, trans->localScale() * scaleSize, &growAnim);
  co_await seconds(1.1);
  discard(magicEffectObj);
}

void SkillControl::onSkillShowOver() {
  VelkarLog::Log("onSkillShowOver");
  RunKeeper::release(std::exchange(runHolder_, nullptr));
  if (!gameEvent || RunKeeper::hasEnded()) return;
  float duration = gameEvent->duration;
  switch (gameEvent->skillType) {
    case SkillType::MAGNET: return UseMagnet(duration, SkillLauncher::PET);
    case SkillType::SPEEDUP: return SpeedUp(duration);
    case SkillType::FLY_BY_PET: return StartFly(duration, 1);
    case SkillType::CLEANOBSTACLE:
    case SkillType::PET_SHEXIAN2: return CleanObstacle();
    case SkillType::SHIELD: return EquipShield(duration);
    case SkillType::OBSTACLE_TO_GOLD: return endSkill(SkillType::OBSTACLE_TO_GOLD);
    case SkillType::RIDE_DRIVER: return StartRideDriver(duration);
    default: return;
  }
}

// ---- Starting ------------------------------------------------------------------------------------------
bool SkillControl::hasPet() const {
  return playerContainer && playerContainer->isHavePet && playerContainer->petModelCtrl;
}

void SkillControl::replaceEffect(Ref<SceneObject>& place, Ref<SceneObject> prefab, Ref<SceneObject> parent,
                                 Vec3 position, Vec3 rotation) {
  discard(place);
  if (!prefab) return;
  place = world.copy(prefab, parent);
  place->setLocalPosition(position);
  place->setLocalEulerAngles(rotation);
}

void SkillControl::UseMagnet(float duration, SkillLauncher launcher) {
  skillLauncher = launcher;
  if (launcher == SkillLauncher::PET)
    replaceEffect(magnetEffectObj, MagnetEffectPrefab, hasPet() ? playerContainer->PetContainer : trans,
                  {0.6439494f, 0.1308687f, 0.09444891f}, {-90, 0, 0});
  MusicManager::PlayOneShotGame("磁铁音效", false, 0);
  magnetDuration = duration;
  magnetTime = 0;
  character->isMagnet = true;
}

void SkillControl::rememberPetPosition() {
  if (petOriginalPos == unknownPosition) petOriginalPos = playerContainer->PetContainer->localPosition();
}

// Ends shoot mode, because the flying hero would miss the place where it normally ends. Shoot mode continues during a
// defence, while the hero runs backwards, and in levels that start in shoot mode.
void SkillControl::endShootMode() {
  auto hero = PlayerControl::Instance();
  auto level = LevelModelManager::Instance();
  if (!hero->isShootMode || Master::gameMode == GameMode::Defense || character->isRunBack) return;
  if (level && level->GetStartShootMode()) return;
  hero->isShootMode = false;
  hero->EnableBulletEmitter(false);
}

void SkillControl::StartFly(float duration, int) {
  if (!character->isFly) playSkillAnimation(SkillType::FLY_BY_ITEM);
  character->isInvicinble.hold(this);
  character->isFly = true;
  character->isRoll = character->isJump = false;  // otherwise the hero would stay on the ground or return to it
  character->flyHeight = flyHeight;
  character->flySpeedMultiplier = flySpeedMultiplier;
  character->flySpeed = flySpeed;
  flyTime = 0;
  flyDuration = duration;
  endShootMode();
  if (CameraEffects::Instance) CameraEffects::Instance->StartSpeedEffect(duration);
  if (hasPet()) FlyByPetEnd();
  discard(flyerItem);
}

static void showWithDescendants(Ref<SceneObject> o) {
  o->setActive(true);
  for (auto& child : o->children()) showWithDescendants(child);
}
void SkillControl::EquipShield(float duration) {
  MusicManager::PlayOneShotGame("护盾音效", false, 0);
  shieldDuration = duration;
  shieldTime = 0;
  character->isShield = true;
  replaceEffect(shieldParticle, ShieldPrefab, PlayerControl::Instance()->aura, {0, 0.83f, 0}, {});
  if (shieldParticle) showWithDescendants(shieldParticle);
}

void SkillControl::DoubleDamage(float duration) {
  character->isShootDoubleDamage.hold(this);
  doubleDamageTimeLeft = duration;
}

void SkillControl::SpeedUp(float duration) {
  character->isSpeedUp = true;
  speedUpTime = 0;
  SpeedUpDuration = duration;
  MusicManager::PlayOneShotGame("加速音效", false, 0);
  characterCtrl->characterState->StartAcc(duration, nullptr, true);
  protect(duration + 1.5f);
  replaceEffect(magnetEffectObj, SpeedUpEffectPrefab,
                hasPet() ? Ref<SceneObject>(&playerContainer->petModelCtrl->object()) : trans, {-0.4f, 0, 1}, {});
}

void SkillControl::StartRideDriver(float duration) {
  VelkarLog::Log("SkillControl StartRideDriver!");
  character->isRide = true;
  rideTime = 0;
  rideDuration = duration;
  PlayerControl::Instance()->HideShadow();
  playerContainer->startRide();
}

void SkillControl::sendCleaner() {
  auto model = playerContainer->playerModelCtrl;
  size_t role = model ? size_t(model->roleIndex) : roleCleaners.size();
  CleanObstacleItem::Send(role < roleCleaners.size() ? roleCleaners[role] : CleanObstaclePrefab, 0, 2.5f);
}
void SkillControl::CleanObstacle() {
  sendCleaner();
  endSkill(SkillType::CLEANOBSTACLE);
}
void SkillControl::OnSkillOver() {
  if (!RunKeeper::hasEnded()) sendCleaner();
}

// ---- Ending --------------------------------------------------------------------------------------------
void SkillControl::endSkill(SkillType type) {
  if (hasPet()) playerContainer->petModelCtrl->onSkillEnd();
  discard(magnetEffectObj);
  if (Program::isDebugBuild) VelkarLog::Log("endSkill:", type);
  switch (type) {
    case SkillType::GrowUp: return EndGrowUp();
    case SkillType::MAGNET: return EndMagnet();
    case SkillType::SPEEDUP: return EndSpeedUp();
    case SkillType::FLY_BY_PET:
    case SkillType::FLY_BY_ITEM: return EndFly();
    case SkillType::SHIELD: return EndShield();
    case SkillType::RIDE_DRIVER: return EndRideDriver();
    default: return;
  }
}

void SkillControl::EndFly() {
  if (!character->isFly) return;
  character->isFly = false;
  character->isJump = true;
  character->isInvicinble.release(this);
  protect(2);
  // Landing doesn't end a defence, a cutscene or the wait at a fork in the road.
  if (!Master::isHeroHalted()) Master::SetGameMode(GameMode::NormalRun);
  GameEventDispatcher::dispatcherEvent(PlayerControl::Instance(), AnimatorEvent(AnimatorEventType::Rise_To_Air, 0, 0));
  if (RainbowManger::instance) RainbowManger::instance->ExitRainbowRoad();
}
void SkillControl::EndGrowUp() {
  if (!character->isGrowUp) return;
  character->isGrowUp = false;
  protect(1.5f);
  ModelScaler::instance().ScaleMode(playerContainer->PlayerContainer, Vec3::one * 1.1f, &growAnim);
}
void SkillControl::EndMagnet() {
  character->isMagnet = false;
  discard(magnetEffectObj);
}
void SkillControl::EndShield() {
  character->isShield = false;
  discard(shieldParticle);
}
// Whether the hero is floating above a gap or will reach one within a second. If he got off the ride now, the player
// would have no time to jump.
static bool isGapAhead() {
  if (RunKeeper::hasEnded()) return false;  // after the end of the level, the hero floats over gaps anyway
  auto hero = PlayerControl::Instance();
  auto road = GroundManager::Instance();
  return (hero->running && hero->running->isHovering) ||
         (road && road->IsGapAhead(hero->object().position(), hero->currentSpeed));
}
void SkillControl::EndRideDriver() {
  if (character->isRide && isGapAhead()) {
    rideTime = rideDuration;  // keeps the hero on the ride and checks again in the next frame
    return;
  }
  VelkarLog::Log("EndRideDriver");
  if (!character->isRide) return;
  character->isRide = false;
  // Protects the hero from nearby obstacles that the ride would have knocked away.
  if (Healthy::instance && Healthy::instance->time < 1) protect(1);
  PlayerControl::Instance()->ShowShadow();
  playerContainer->endRide();
}
void SkillControl::EndSpeedUp() { character->isSpeedUp = false; }

// ---- The pet and the flyer -----------------------------------------------------------------------------
void SkillControl::FlyByPetStart() {
  if (!hasPet()) return;
  if (playerContainer->playerModelCtrl) playerContainer->playerModelCtrl->startFlyByPet();
  rememberPetPosition();
  playerContainer->PetContainer->setLocalPosition({0.9559141f, 0.2676792f, -0.3746948f});
}
void SkillControl::FlyByPetEnd() {
  if (!hasPet()) return;
  rememberPetPosition();
  playerContainer->PetContainer->setLocalPosition(petOriginalPos);
}
void SkillControl::FlyByItemStart() {
  if (!flyerItem) return;
  flyerItem->setLocalScale(Vec3::one);
  flyerItem->setLocalPosition({-1.638311f, 0.6439089f, 0.3937455f});
  flyerItem->setLocalEulerAngles({1.784793f, -92.84464f, 4.055311f});
}
void SkillControl::FlyByItemEnd() { discard(flyerItem); }

}  // namespace game
