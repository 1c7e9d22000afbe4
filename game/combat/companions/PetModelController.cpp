#include "game/combat/companions/PetModelController.h"

#include "engine/core/Log.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/pets/PetManager.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/CleanObstacleItem.h"
#include "game/run/skills/SkillControl.h"

namespace game {

REGISTER(PetParticleConfig)
REGISTER(PetModelController)
REGISTER(PetAnimReceiver)

// ---- Setup ------------------------------------------------------------------------------------------
void PetModelController::onCreate() {
  instance = this;
  if (PetSkillCloseUpCamera) PetSkillCloseUpCamera->setEnabled(false);
  listen();
}
void PetModelController::listen() {
  aniControl = object().getOrAdd<AnimatorControl>();
  originalPos = object().localPosition();
  GameEventDispatcher::addListener(AnimatorEvent::Name, {this, &PetModelController::onAnimatorEvent});
  GameEventDispatcher::addListener(CharacterAccEvent::Name, {this, &PetModelController::onAccEvent});
}
void PetModelController::onDestroy() {
  GameEventDispatcher::removeListener(AnimatorEvent::Name, {this, &PetModelController::onAnimatorEvent});
  GameEventDispatcher::removeListener(CharacterAccEvent::Name, {this, &PetModelController::onAccEvent});
}

void PetModelController::init(Ref<CharacterControl> runner) {
  charactorCtrl = runner ? runner : Ref<CharacterControl>(PlayerControl::Instance());
  setTrailsVisible(true, false);
  saveContainerScale();
  if (aniControl) aniControl->ResetAnimator(object().name);  // the model is a child with the same name as the pet
}

void PetModelController::AutoFit() {
  for (auto& effect : PetParticleConfigs) {
    bool isItself = object().name == effect.skilleffectName;
    auto found = isItself ? Ref<SceneObject>(&object()) : object().findDescendant(effect.skilleffectName);
    if (found) effect.skilleffect = found;
    if (effect.skilleffect) effect.skilleffect->setActive(false);
  }
  if (aniControl) aniControl->Init();
}

void PetModelController::updatePetDress() {
  auto pets = PetManager::SharedPetManager();
  if (!pets) return;
  if (id < 0) id = GameDataManager::getCurrentPetIndex();
  auto state = pets->GetPetAttribute(id);
  for (size_t i = 0; i < petDress.size() && state; ++i)
    if (petDress[i]) petDress[i]->setActive(state->m_EvoLevel == int(i) + 1);
}

void PetModelController::playPetRollAroundPlayer() { startRoutine("playEntrance"); }
Routine PetModelController::playEntrance() {
  co_await seconds(0.3);
  if (aniControl) aniControl->changeRunAni(1);
}

// ---- Copying the hero's moves -----------------------------------------------------------------------
void PetModelController::onAnimatorEvent(Ref<Object> sender, const GameEvent& event) {
  auto& request = static_cast<const AnimatorEvent&>(event);
  if (!sender) {  // events without a sender are meant for all models
    if (request.eventType != AnimatorEventType::Pet_Idle) return;
    stopAllParticle();
    if (aniControl) aniControl->playIdle(request.param);
    return;
  }
  if (sender == charactorCtrl && aniControl) mirror(request);
}

void PetModelController::mirror(const AnimatorEvent& event) {
  switch (event.eventType) {
    case AnimatorEventType::Resurrection: return aniControl->playResurrection(event.param);
    case AnimatorEventType::Pet_Idle: return aniControl->playIdle(event.param);
    case AnimatorEventType::Mission_Success:
    case AnimatorEventType::Mission_Failed: return aniControl->playIdle(1);
    case AnimatorEventType::Use_Skill: isSkilling = true; return aniControl->playSkillAni(event.param);
    default: break;
  }
  if (isSkilling) return;
  switch (event.eventType) {
    case AnimatorEventType::Turn_Left: return aniControl->playTurnLeft(event.param);
    case AnimatorEventType::Turn_Right: return aniControl->playTurnRight(event.param);
    case AnimatorEventType::Jump: return aniControl->playJump();
    case AnimatorEventType::HighJump: return aniControl->playHighJump();
    case AnimatorEventType::Roll: return aniControl->playRoll();
    case AnimatorEventType::Rise_To_Air: return aniControl->playRiseToAir();
    case AnimatorEventType::Fall_To_Ground:
      aniControl->playFallToGround();
      return object().setLocalPosition(originalPos);
    default: return;
  }
}

void PetModelController::onAccEvent(Ref<Object>, const GameEvent& event) {
  auto& rush = static_cast<const CharacterAccEvent&>(event);
  bool isMine = rush.isAcc && rush.characterCtrl && rush.characterCtrl == charactorCtrl;
  if (isMine && !isSkilling && aniControl) aniControl->playAcc();
}

// ---- Skill ------------------------------------------------------------------------------------------
void PetModelController::PlayPetSkillAni(int count, float interval, float duration, OnLevelCGEnd onEnd) {
  stopRoutine("playPetSkill");  // replaces a skill that is still playing; its callback isn't called
  petSkillCount = count;
  petSkillInterval = interval;
  petSkillDuration = duration;
  OnCGEnd = std::move(onEnd);
  isLive() ? void(startRoutine("playPetSkill")) : finish();
}
Routine PetModelController::playPetSkill() {
  for (int i = 0; CleanObstaclePrefab && i < petSkillCount; ++i) {
    CleanObstacleItem::Send(CleanObstaclePrefab, i, petSkillDuration);
    for (timer = 0; timer < petSkillInterval;) {
      co_await nextFrame();
      if (Master::IsGameRun()) timer += Time::delta;
    }
  }
  finish();
}
void PetModelController::finish() {
  if (auto callback = std::exchange(OnCGEnd, nullptr)) callback();
}

void PetModelController::onSkillEnd() {
  if (aniControl) aniControl->stopSkill();
  isSkilling = false;
  if (auto container = object().parent(); container && petOriginalVec != Vec3::zero)
    container->setLocalScale(petOriginalVec);
}

// ---- Called by animation clips ----------------------------------------------------------------------
void PetModelController::saveContainerScale() {
  if (auto container = object().parent(); container && petOriginalVec == Vec3::zero)
    petOriginalVec = container->localScale();
}
void PetModelController::setTrailsVisible(bool normal, bool skill) {
  if (normalParticle) normalParticle->setActive(normal);
  if (skillParticle) skillParticle->setActive(skill);
}

void PetModelController::onSkillStartAniStart() {
  VelkarLog::Log("onSkillStartAniStart");
  saveContainerScale();
  if (auto container = object().parent()) container->setLocalScale(petOriginalVec * 1.5f);
  setTrailsVisible(false, true);
}
void PetModelController::onSkillStartAniOver() {
  VelkarLog::Log("onSkillStartAniOver");
  setTrailsVisible(true, false);
  auto character = charactorCtrl ? charactorCtrl->character : nullptr;
  if (character && character->skillCtrl) character->skillCtrl->onSkillStartAniOver();
}
void PetModelController::onSkillEndAniStart() { Log::info("onSkillEndAniStart"); }
void PetModelController::onSkillEndAniOver() { VelkarLog::Log("onSkillEndAniOver"); }
void PetModelController::stopAllParticle() {
  VelkarLog::Log("stopAllParticle");
  setTrailsVisible(false, false);
}

// ---- PetAnimReceiver --------------------------------------------------------------------------------
void PetAnimReceiver::pass(void (PetModelController::*call)()) {
  if (auto* pet = object().getInParents<PetModelController>().get()) (pet->*call)();
}

}  // namespace game
