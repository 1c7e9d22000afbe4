#include "game/spare/screens/DragModelRotateItem.h"

#include "game/screens/showroom/DemoSceneManager.h"

namespace game {

REGISTER(DragModelRotateItem)

static DemoSceneManager* rotatableStage() {  // null while the model can't be turned
  auto& stage = DemoSceneManager::instance;
  return stage && stage->canRotateModel() ? stage.get() : nullptr;
}
void DragModelRotateItem::startDrag(const Pointer& p) {
  auto* stage = rotatableStage();
  if (!stage) return;
  rotateModel = stage->playerPos;
  stage->isRotate = false;
  isDragged_ = true;
  orginPos = p.screen;
  orginEuler = rotateModel->localEulerAngles();
}
void DragModelRotateItem::drag(const Pointer& p) {
  if (!isDragged_ || !rotatableStage() || !rotateModel) return;
  deltaEuler = orginPos.x - p.screen.x;
  rotateModel->setLocalEulerAngles(orginEuler + Vec3{0, deltaEuler, 0});
}
void DragModelRotateItem::endDrag(const Pointer& p) {
  auto* stage = rotatableStage();
  if (!std::exchange(isDragged_, false) || !stage) return;
  stage->rotateModelAuto(p.screen.x < orginPos.x, std::fabs(p.screen.x - orginPos.x) / 10);
  deltaEuler = 0;
}

}  // namespace game
