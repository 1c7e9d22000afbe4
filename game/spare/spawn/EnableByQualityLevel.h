// Hides its object at certain levels of graphics quality.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class EnableByQualityLevel final : public Component {
 public:
  COMPONENT(EnableByQualityLevel, Component, enableLevels)
  std::vector<bool> enableLevels;  // whether the object is shown, by quality level from 0
  void onEnable() override;
};

}  // namespace game
