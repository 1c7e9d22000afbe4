// A tool for the level editor that merges several plans of road pieces. The result replaces its own object's plan.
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
  int mapContentArrOffset = 0, randomOffset = 0, packageOffset = 0;  // number of entries that have already been merged
};

}  // namespace game
