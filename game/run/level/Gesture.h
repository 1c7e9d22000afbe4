#pragma once
#include "engine/core/Names.h"

namespace game {

ENUM(Gesture, Left, Right, Up, Down, Click, ShowTip, None)  // what the tutorial asks the player to do

}  // namespace game
