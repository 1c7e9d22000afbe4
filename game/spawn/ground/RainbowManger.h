// While the hero flies with a flyer prop, the road ahead consists of the theme's gold pieces.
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
  bool openSpc = false;  // true if the white flash leads to the gold road, false if it leads back
  bool isInRainbow = false;
  std::vector<std::string> GoldLevels;  // one entry per scene: "map_layout,map_layout"
  void onCreate() override { instance = this; }

  void EnterRainbowRoad();
  void ExitRainbowRoad();    // also makes the hero invincible for 5 seconds
  Routine ShowWhiteFlash();  // changes the road while the screen is white
  // Returns a random gold piece of the scene, or nothing if it has none.
  std::optional<MapConfig> GetGoldLevelMapConfig(int sceneID) const;
};

}  // namespace game
