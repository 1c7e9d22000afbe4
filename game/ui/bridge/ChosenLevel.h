#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class ChosenLevel final : public Component {  // what the defences' scene plays if it is loaded without one of them
 public:
  COMPONENT(ChosenLevel, Component, level)
  int level = 0;
  void onCreate() override;
};

}  // namespace game
