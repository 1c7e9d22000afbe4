#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(SwipeDir, Up, Down, Left, Right, Middle, None)

}  // namespace game
