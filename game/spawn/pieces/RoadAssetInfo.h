// How many obstacles the road pieces of a level need.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class RoadAssetInfo final : public Component {
 public:
  COMPONENT(RoadAssetInfo, Component, spawnObstacleNum)
  std::vector<int> spawnObstacleNum;  // for each obstacle template, the highest number in a single layout
};

}  // namespace game
