// The map plans for the branches of forks. Other plans refer to them by their indices in `mapRandomList`.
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

struct MapRandomInfo {  // a map plan that is used to calculate pool sizes
  RECORD(MapRandomInfo, mapRandom, buildStatic)
  Ref<MapRandom> mapRandom;
  bool buildStatic = true;  // unused
};

}  // namespace game
