#pragma once
#include "game/run/movement/Running.h"

namespace game {

// Follows the road and ignores swipes.
class RunAndScroll final : public Running {
 public:
  COMPONENT(RunAndScroll, Running)
  void Move() override { MoveForward(); }
  void HandleSwipe(SwipeDir) override {}
};

}  // namespace game
