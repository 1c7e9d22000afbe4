// The basic pose that the hero's animations return to after a jump, an attack or a cutscene. `PlayerControl::stance`
// computes it.
#pragma once
#include "engine/core/Names.h"

namespace game {

ENUM(Stance, Runs,
     Stands,  // also used while a platform carries the hero backwards
     Rolls,   // rolls until the stance changes
     Rides, OnAirShip, Flies)

}  // namespace game
