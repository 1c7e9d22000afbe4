#include "game/ui/framework/widgets/UIInputManager.h"

#include "engine/input/Input.h"
#include "game/common/gamedata/GameEventDispatcher.h"

namespace game {

REGISTER(UIInputManager)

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
  if (Input::touchCount() != 1 || !_active) return;
  const Touch& touch = Input::touches()[0];
  if (!startTouch) {
    if (touch.phase != TouchPhase::Began) return;
    startTouch = true;
    mouse = touch.position;
    return;
  }
  Vec2 way = touch.position - mouse;
  float far = way.length();
  if (far == 0 || std::fabs(mouseUp.x * way.x + mouseUp.y * way.y) >= angleValue * far) return;
  float d = -way.x;
  if (length != 0) OnLittleSlider(d);
  if (std::fabs(d) < length) return;
  _active = false;
  turn(d > 0);
}

}  // namespace game
