#include "game/screens/heroes/ModelTurner.h"

#include "game/screens/showroom/DemoSceneManager.h"

namespace game {

REGISTER(ModelTurner)

void ModelTurner::step(bool isRight) {
  if (auto& stage = DemoSceneManager::instance) stage->rotateModel(isRight);
}
void ModelTurner::OnRotateBtnDown(bool isRight) {
  if (auto& stage = DemoSceneManager::instance; stage && stage->canRotateModel()) stage->rotateAlways(isRight);
}
void ModelTurner::OnRotateBtnUp() {
  if (auto& stage = DemoSceneManager::instance) stage->isRotateAlways = false;
}

}  // namespace game
