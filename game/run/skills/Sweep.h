// Hits all that is near, one a frame: a blast reaches many at once, and each may die of it.
#pragma once
#include "game/common/Common.h"

namespace game {

// Sends the message to the parent of every collider within the range of that place, in the order in which they are found.
Routine sweep(Vec3 centre, float range, uint32_t layers, std::string message, float value);

}  // namespace game
