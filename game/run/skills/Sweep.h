// Hits everything near a point. To avoid a stutter when many objects are destroyed, it hits only 60 objects a second.
#pragma once
#include "game/common/Common.h"

namespace game {

// Sends `message` to the parent of each collider within `range` of `centre`. Bosses don't receive it, because these
// attacks would kill them at once.
Routine sweep(Vec3 centre, float range, uint32_t layers, std::string message, float value);

}  // namespace game
