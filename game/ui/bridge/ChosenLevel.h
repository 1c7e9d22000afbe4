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

class ChosenRace final : public Component {  // makes the run of its scene a race, also if that is loaded by itself
 public:
  COMPONENT(ChosenRace, Component)
  static void choose();
  void onCreate() override { choose(); }
};

}  // namespace game
