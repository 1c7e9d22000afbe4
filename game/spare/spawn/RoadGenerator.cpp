/*
 * Prepares a road piece by adding `Obstacles` and `Ground` if they are absent, then initializing
 * each.
 */
#include "game/spare/spawn/RoadGenerator.h"

#include "game/spawn/ground/Ground.h"
#include "game/spawn/pieces/Obstacles.h"

namespace game {

REGISTER(RoadGenerator)
REGISTER(RoadCreater)

void RoadGenerator::InitRoad() {
  object().getOrAdd<Obstacles>()->InitObstacleGroups();
  object().getOrAdd<Ground>()->InitRoadLine();
}

}  // namespace game
