#pragma once
#include "game/run/movement/Running.h"

namespace game {

// Lets the hero follow the road without reacting to swipes.
class RunAndScroll final : public Running {
 public:
  COMPONENT(RunAndScroll, Running)
  void Move() override { MoveForward(); }
  void HandleSwipe(SwipeDir) override {}
};

}  // namespace game
