#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Selects a defence level if the scene "Defence" is loaded while none is selected.
class ChosenLevel final : public Component {
 public:
  COMPONENT(ChosenLevel, Component, level)
  int level = 0;
  void onCreate() override;
};

// Makes the run a race, even if the scene "Race" is loaded without using the menu.
class ChosenRace final : public Component {
 public:
  COMPONENT(ChosenRace, Component)
  static void choose();
  void onCreate() override { choose(); }
};

}  // namespace game
