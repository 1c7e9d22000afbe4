// Takes the hero to the rainbow road when he collects a prop that lets him fly, and back when the flight ends. This
// bonus section consists of the current theme's gold pieces, which are special road pieces.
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
  // The gold pieces of each theme, such as "3_1,5_2" (road piece 3 with layout 1, and road piece 5 with layout 2).
  std::vector<std::string> GoldLevels;
  void onCreate() override { instance = this; }

  void EnterRainbowRoad();
  void ExitRainbowRoad();    // also makes the hero invincible for 5 seconds
  Routine ShowWhiteFlash();  // changes the road while the screen is white
  // Returns a random gold piece of this theme, or nullopt if it has none.
  std::optional<MapConfig> GetGoldLevelMapConfig(int sceneID) const;
};

}  // namespace game
