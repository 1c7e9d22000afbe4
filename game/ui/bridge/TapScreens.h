// The simplest of screens: a text, on which a tap or a key goes on, and the run's keys. They come before the panels, which
// a key may close.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class NextScene final : public Component {
 public:
  static constexpr int order = -10;
  COMPONENT(NextScene, Component, scene, loadingPanel, waitsForTap)
  std::string scene;
  std::string loadingPanel;  // covers the picture until the scene takes it away; empty: none
  bool waitsForTap = false;
  void onFrame() override;
};

class ChosenLevel final : public Component {  // what a scene plays that is made for one level
 public:
  COMPONENT(ChosenLevel, Component, level)
  int level = 0;
  void onCreate() override;
};

// 1 the weapon's skill, 2 the role's, 3 the pet's, 4 a shield.
class RunKeys final : public Component {
 public:
  static constexpr int order = -10;
  COMPONENT(RunKeys, Component)
  void onFrame() override;
};

}  // namespace game
