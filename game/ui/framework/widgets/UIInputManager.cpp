#include "game/ui/framework/widgets/UIInputManager.h"

#include "engine/input/Input.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(UIInputManager)
REGISTER(PageSwipe)

void UIInputManager::turn(bool isRight) { GameEventDispatcher::dispatcherEvent(this, UISliderEvent(isRight)); }
void UIInputManager::OnLittleSlider(float way) {
  if (way != 0) GameEventDispatcher::dispatcherEvent(this, UILittleSliderEvent(way));
}

void UIInputManager::onFrame() {
  processKeys();
  processTouch();
}
void UIInputManager::processKeys() {
  if (Input::wasPressed(Key::A))
    OnLeftSlider();
  else if (Input::wasPressed(Key::D))
    OnRightSlider();
  bool isLeft = Input::isDown(Key::A) || Input::isDown(Key::Left);
  bool isRight = Input::isDown(Key::D) || Input::isDown(Key::Right);
  OnLittleSlider(float(isRight - isLeft) * arrowSpeed);
}
void UIInputManager::processTouch() {
  if (Input::touchCount() == 0 || lockPos) {
    _active = true;
    startTouch = lockPos = false;
    return;
  }
  if (Input::touchCount() != 1) return;
  const Touch& touch = Input::touches()[0];
  if (touch.phase == TouchPhase::Began) {  // there may have been no frame without a touch since the last one
    _active = startTouch = true;
    mouse = touch.position;
    finger = touch.id;
    return;
  }
  if (!_active || !startTouch || touch.id != finger) return;
  Vec2 way = touch.position - mouse;
  if (!isHorizontal(way)) return;
  if (length != 0) OnLittleSlider(-way.x);
  if (!turnsPage(way)) return;
  _active = false;
  turn(way.x < 0);
}
bool UIInputManager::isHorizontal(Vec2 way) const {
  float far = way.length();
  return far > 0 && std::fabs(mouseUp.x * way.x + mouseUp.y * way.y) < angleValue * far;
}
bool UIInputManager::turnsPage(Vec2 way) const { return isHorizontal(way) && std::fabs(way.x) >= length; }
bool UIInputManager::isTurningPage() const {
  if (!isEnabled() || !startTouch || Input::touchCount() != 1) return false;
  const Touch& touch = Input::touches()[0];
  return touch.id == finger && (!_active || turnsPage(touch.position - mouse));
}

bool PageSwipe::acceptsDrag(Vec2) const {
  auto swipes = UIManager::instance ? UIManager::instance->get<UIInputManager>() : nullptr;
  return swipes && swipes->isTurningPage();
}

}  // namespace game
