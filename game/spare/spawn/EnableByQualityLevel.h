// Hides its object at certain graphics quality levels.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class EnableByQualityLevel final : public Component {
 public:
  COMPONENT(EnableByQualityLevel, Component, enableLevels)
  std::vector<bool> enableLevels;  // for each quality level, whether the object is shown
  void onEnable() override;
};

}  // namespace game
