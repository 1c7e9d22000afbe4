#include "game/spare/run/Scroll.h"

namespace game {

REGISTER(Scroll)

int Scroll::GetScrollResult() {
  touchCount = Input::touchCount();
  if (touchCount == 0) {
    mouse = {};
    touchActive = true;
  }
  if (touchCount != 1 || !touchActive) return 0;
  touch = Input::touches()[0];
  if (mouse == Vec2{}) {
    mouse = touch.position;
    return 0;
  }
  v = touch.position;
  point = (v - mouse).normalized().y;
  int result = 0;
  if (std::abs(point) < angleValue)
    result = mouse.x - v.x >= length ? 1 : v.x - mouse.x >= length ? -1 : 0;
  else if (point <= -angleValue)
    result = mouse.y - v.y >= length ? -2 : 0;
  else if (point > angleValue)
    result = v.y - mouse.y >= length ? 2 : 0;
  if (result) touchActive = false;
  return result;
}

Routine Scroll::doSlide() {
  touchActive = false;
  co_await seconds(0.2);
  mouse = Input::touchCount() ? Input::touches()[0].position : Vec2();
  touchActive = true;
}

}  // namespace game
