// Merges the level plans of several MapRandom components. The result replaces the plan of the MapRandom on the same
// object. It doesn't support forks or random packages of road pieces, and always uses default decorations and paths.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MapRandom;

class CombineMapRandom final : public Component {
 public:
  COMPONENT(CombineMapRandom, Component, mapRandoms, mapContentArrOffset, randomOffset, packageOffset, Combine)
  void Combine();
  std::vector<Ref<MapRandom>> mapRandoms;
  // The number of scene lists, libraries and packages that have been merged so far (see MapRandom.h).
  int mapContentArrOffset = 0, randomOffset = 0, packageOffset = 0;
};

}  // namespace game
