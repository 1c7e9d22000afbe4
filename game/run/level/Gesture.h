#pragma once
#include "engine/core/Names.h"

namespace game {

ENUM(Gesture, Left, Right, Up, Down, Click, ShowTip, None)  // what a lesson asks for

}  // namespace game
