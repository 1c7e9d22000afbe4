#include "game/run/movement/CommonMoveCtrl.h"

#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(CommonMoveCtrl)

void CommonMoveCtrl::Init() {
  CharacterControl::Init();
  disTime = 0;
  auto hero = PlayerControl::Instance();
  playerTrans = hero ? Ref(&hero->object()) : nullptr;
}

float CommonMoveCtrl::AxesDistance(const SceneObject& hero, const SceneObject& runner) {
  return dot(runner.position() - hero.position(), hero.forward().normalized());
}

void CommonMoveCtrl::UpdateMove(float distance, float multi) {
  auto hero = PlayerControl::Instance();
  if (!characterState || !hero || !hero->characterState) return;
  // If the runner and the hero face each other, the runner has to speed up to get closer.
  float side = character->isReverse == hero->character->isReverse ? 1.f : -1.f;
  float missing = distance - AxesDistance(hero->object(), object());
  currentSpeed = characterState->speed = hero->characterState->speed + side * missing * adjustSpeed * multi;
  characterState->Move();
}

bool CommonMoveCtrl::updateNormalDistance() {
  if (!Master::IsGameRun() || adjustSpeed <= 0) return false;
  disTime += Time::delta;
  normalDistance = distanceCurve.at(disTime);
  return true;
}
void CommonMoveCtrl::OnUpdate() {
  if (updateNormalDistance()) UpdateMove(normalDistance, 1);
}

void CommonMoveCtrl::UpdateLate() {
  bool isRunInProgress = Master::IsGameRun() || Master::GameState == GameState::LevelComplete;
  if (isRunInProgress && characterState) characterState->UpdateLate();
}

}  // namespace game
