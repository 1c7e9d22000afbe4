#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Values that a spawner passes to the monsters that it creates.
struct BaseMonsterGenerator {
  RECORD(BaseMonsterGenerator, health, attackforce, speed)
  float health = 0;
  int attackforce = 0;
  float speed = 0;
};

}  // namespace game
