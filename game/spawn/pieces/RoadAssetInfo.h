// Stores how many obstacles a single road piece of a level can need.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class RoadAssetInfo final : public Component {
 public:
  COMPONENT(RoadAssetInfo, Component, spawnObstacleNum)
  std::vector<int> spawnObstacleNum;  // number of copies needed of each obstacle, in the order of the spawn registry
};

}  // namespace game
