// How the hero holds himself between his jumps, blows and shows. Nobody sets it: `PlayerControl::stance` works it out.
#pragma once
#include "engine/core/Names.h"

namespace game {

ENUM(Stance, Runs,
     Stands,  // also on the platform that carries him backwards
     Rolls,   // on and on
     Rides, OnAirShip, Flies)

}  // namespace game
