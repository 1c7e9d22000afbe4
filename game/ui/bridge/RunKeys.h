// What starts and steers a run without a screen of its own.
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

// 1 the weapon's skill, 2 the role's, 3 the pet's, 4 a shield. They come before the panels, which a key may close.
class RunKeys final : public Component {
 public:
  static constexpr int order = -10;
  COMPONENT(RunKeys, Component)
  void onFrame() override;
};

}  // namespace game
