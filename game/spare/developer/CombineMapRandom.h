// For the level editor: merges plans of road pieces into one, on its own object.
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
  int mapContentArrOffset = 0, randomOffset = 0, packageOffset = 0;  // what is merged already
};

}  // namespace game
