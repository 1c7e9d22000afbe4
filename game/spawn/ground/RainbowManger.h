// While the hero flies after a flyer prop, the road ahead is made of the theme's gold pieces.
#pragma once
#include <optional>

#include "engine/core/Names.h"
#include "game/road/maps/MapContent.h"

namespace game {

class RainbowManger final : public Component {
 public:
  COMPONENT(RainbowManger, Component, openSpc, isInRainbow, GoldLevels, EnterRainbowRoad, ExitRainbowRoad,
            ShowWhiteFlash)
  static inline Ref<RainbowManger> instance;
  bool openSpc = false;  // what the flash will switch to
  bool isInRainbow = false;
  std::vector<std::string> GoldLevels;  // by scene, from 1: "map_layout,map_layout"
  void onCreate() override { instance = this; }

  void EnterRainbowRoad();
  void ExitRainbowRoad();                                             // the player can't be hurt for 5 seconds
  Routine ShowWhiteFlash();                                           // the road changes behind it
  std::optional<MapConfig> GetGoldLevelMapConfig(int sceneID) const;  // one at random, or none
};

}  // namespace game
