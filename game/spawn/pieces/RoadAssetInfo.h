// Stores how many obstacles a single road piece of a level may need.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class RoadAssetInfo final : public Component {
 public:
  COMPONENT(RoadAssetInfo, Component, spawnObstacleNum)
  std::vector<int> spawnObstacleNum;  // how many copies are needed of each obstacle in `SpawnManager::prefabs`
};

}  // namespace game
