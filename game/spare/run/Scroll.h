#pragma once
#include "engine/core/Names.h"
#include "engine/input/Input.h"
#include "game/common/Common.h"

namespace game {

// Detects swipes with one finger.
class Scroll final : public Component {
 public:
  COMPONENT(Scroll, Component, angleValue, length, touchActive, GetScrollResult, doSlide)
  int GetScrollResult();  // 1 left, -1 right, 2 up, -2 down, 0 none; reported once per touch
  Routine doSlide();      // ignores the current touch for 0.2 seconds, then starts a new swipe at its position

  Vec2 mouse;  // start of the swipe, or (0, 0) if there is none
  bool touchActive = false;
  // A swipe is horizontal if the absolute y value of its normalised direction is below this.
  float angleValue = 0.7f;
  int touchCount = 0;
  Touch touch;
  float point = 0;
  Vec2 v;
  float length = 15;  // minimum length of a swipe in pixels
};

}  // namespace game
