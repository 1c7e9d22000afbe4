// What a level's road pieces need at most.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class RoadAssetInfo final : public Component {
 public:
  COMPONENT(RoadAssetInfo, Component, spawnObstacleNum)
  std::vector<int> spawnObstacleNum;  // by obstacle template: the most that one obstacle layout holds of it
};

}  // namespace game
