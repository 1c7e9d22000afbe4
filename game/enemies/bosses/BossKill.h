#pragma once
#include "game/common/Common.h"

namespace game {

// Counts a defeated boss towards the level's goal and the number of kills that the run's screen shows.
void countBossKill(Vec3 position);

}  // namespace game
