// Leads a hero with a flyer prop to the rainbow road, a bonus stretch, and back again. The rainbow road consists of the
// theme's gold pieces.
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
  bool openSpc = false;  // true if the white flash leads to the rainbow road, false if it leads back
  bool isInRainbow = false;
  std::vector<std::string> GoldLevels;  // the gold pieces of each theme: "map_layout,map_layout"
  void onCreate() override { instance = this; }

  void EnterRainbowRoad();
  void ExitRainbowRoad();    // also makes the hero invincible for 5 seconds
  Routine ShowWhiteFlash();  // changes the road while the screen is white
  // Returns a random gold piece of this theme, or nothing if it has none.
  std::optional<MapConfig> GetGoldLevelMapConfig(int sceneID) const;
};

}  // namespace game
