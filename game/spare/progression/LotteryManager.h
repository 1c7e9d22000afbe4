#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Has no effect.
class LotteryManager final : public Component {
 public:
  COMPONENT(LotteryManager, Component)
};

}  // namespace game
