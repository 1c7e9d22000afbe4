#include "game/run/player/DriverModelController.h"

#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(DriverModelController)

void DriverModelController::onCreate() {
  aniControl = object().getOrAdd<AnimatorControl>();
  originalPos = object().localPosition();
}
void DriverModelController::onStart() {
  GameEventDispatcher::addListener(AnimatorEvent::Name, {this, &DriverModelController::onAnimatorEvent});
  GameEventDispatcher::addListener(CharacterAccEvent::Name, {this, &DriverModelController::onAccEvent});
}
void DriverModelController::onDestroy() {
  GameEventDispatcher::removeListener(AnimatorEvent::Name, {this, &DriverModelController::onAnimatorEvent});
  GameEventDispatcher::removeListener(CharacterAccEvent::Name, {this, &DriverModelController::onAccEvent});
}

void DriverModelController::init(Ref<CharacterControl> runner) {
  charactorCtrl = runner;
  if (!charactorCtrl) charactorCtrl = PlayerControl::Instance();
}

void DriverModelController::onFrame() {
  if (aniControl) aniControl->varyRunAni(tempT, changeRunAniTime, changeRunAniProb);
}

void DriverModelController::onAccEvent(Ref<Object>, const GameEvent& event) {
  auto& evt = static_cast<const CharacterAccEvent&>(event);
  if (evt.isAcc && aniControl && evt.characterCtrl && evt.characterCtrl == charactorCtrl) aniControl->playAcc();
}

void DriverModelController::onAnimatorEvent(Ref<Object> sender, const GameEvent& event) {
  if (!sender || sender != charactorCtrl || !aniControl) return;
  auto& evt = static_cast<const AnimatorEvent&>(event);
  switch (evt.eventType) {
    case AnimatorEventType::Turn_Left: return aniControl->playTurnLeft(0);
    case AnimatorEventType::Turn_Right: return aniControl->playTurnRight(0);
    case AnimatorEventType::Jump: return aniControl->playJump();
    case AnimatorEventType::HighJump: return aniControl->playHighJump();
    case AnimatorEventType::Roll: return aniControl->playRoll();
    case AnimatorEventType::Resurrection: return aniControl->playResurrection(evt.param);
    case AnimatorEventType::Rise_To_Air: return aniControl->playRiseToAir();
    case AnimatorEventType::Fall_To_Ground:
      aniControl->playFallToGround();
      return object().setLocalPosition(originalPos);
    case AnimatorEventType::Use_Skill: return aniControl->playSkillAni(evt.param);
    default: return;
  }
}

}  // namespace game
