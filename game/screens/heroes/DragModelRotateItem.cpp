#include "game/screens/heroes/DragModelRotateItem.h"

#include "engine/input/Input.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/widgets/UIInputManager.h"

namespace game {

REGISTER(DragModelRotateItem)

void DragModelRotateItem::startDrag(const Pointer&) {
  auto swipes = UIManager::instance ? UIManager::instance->get<UIInputManager>() : nullptr;
  if (swipes) swipes->lockPos = true;
}
void DragModelRotateItem::drag(const Pointer& p) {
  auto& stage = DemoSceneManager::instance;
  if (!stage || !stage->canRotateModel()) return void(rotateModel = nullptr);
  if (!rotateModel) {
    rotateModel = stage->playerPos;
    stage->isRotate = stage->isAutoRotate = false;
    orginPos = p.place.x;
    orginEuler = rotateModel->localEulerAngles();
  }
  rotateModel->setLocalEulerAngles(orginEuler + Vec3{0, orginPos - p.place.x, 0});
  lastMove_ = Input::now();
}
void DragModelRotateItem::endDrag(const Pointer& p) {
  constexpr double longestPause = 0.1;  // if the finger has rested for longer, the hero stays as the player turned him
  bool isThrown = Input::now() - lastMove_ < longestPause;
  float way = p.place.x - orginPos;
  if (std::exchange(rotateModel, nullptr) && isThrown)
    DemoSceneManager::instance->rotateModelAuto(way < 0, std::fabs(way) / 10);
}

}  // namespace game
