#pragma once
#include "engine/core/Names.h"
#include "engine/input/Input.h"
#include "game/common/Common.h"

namespace game {

class Scroll final : public Component {  // tells swipes of one finger
 public:
  COMPONENT(Scroll, Component, angleValue, length, touchActive, GetScrollResult, doSlide)
  int GetScrollResult();  // 1 left, -1 right, 2 up, -2 down, 0 none; once a touch
  Routine doSlide();      // pauses for a moment, then starts from where the finger is

  Vec2 mouse;  // where the swipe started, or (0, 0)
  bool touchActive = false;
  float angleValue = 0.7f;  // a unit direction less steep than this is sideways
  int touchCount = 0;
  Touch touch;
  float point = 0;
  Vec2 v;
  float length = 15;  // pixels
};

}  // namespace game
