#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class LotteryManager final : public Component {
 public:
  COMPONENT(LotteryManager, Component)
};

}  // namespace game
