// The map plans behind the road's forks. A fork's entry names its branches by their places in this list, from 0.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MapRandom;

class MapRandomManager final : public Component {
 public:
  COMPONENT(MapRandomManager, Component, mapRandomList)
  std::vector<Ref<MapRandom>> mapRandomList;
  std::map<int, Ref<MapRandom>> GetMapRandomDict() const;
};

struct MapRandomInfo {  // a plan for which pools are sized
  RECORD(MapRandomInfo, mapRandom, buildStatic)
  Ref<MapRandom> mapRandom;
  bool buildStatic = true;  // its decorations are all there from the start
};

}  // namespace game
