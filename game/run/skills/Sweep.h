// Hits everything near a point, one object per frame, to avoid a stutter when many objects are destroyed.
#pragma once
#include "game/common/Common.h"

namespace game {

// Sends `message` to the parent of each collider within `range` of `centre`, except to bosses, which no attack may fell
// at one blow.
Routine sweep(Vec3 centre, float range, uint32_t layers, std::string message, float value);

}  // namespace game
