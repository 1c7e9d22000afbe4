// Spawners that bring monsters or obstacles without waves.
#pragma once
#include "game/enemies/monster/BaseMonsterGenerator.h"

namespace game {

struct SimpleMonsterGenerator : BaseMonsterGenerator {};

}  // namespace game
