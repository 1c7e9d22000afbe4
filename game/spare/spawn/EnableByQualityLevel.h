// Switches its object off where the graphics quality doesn't suit it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class EnableByQualityLevel final : public Component {
 public:
  COMPONENT(EnableByQualityLevel, Component, enableLevels)
  std::vector<bool> enableLevels;  // by quality level, from 0
  void onEnable() override;
};

}  // namespace game
