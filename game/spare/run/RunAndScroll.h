#pragma once
#include "game/run/movement/Running.h"

namespace game {

class RunAndScroll final : public Running {  // follows the road and nothing else
 public:
  COMPONENT(RunAndScroll, Running)
  void Move() override { MoveForward(); }
  void HandleSwipe(SwipeDir) override {}
};

}  // namespace game
