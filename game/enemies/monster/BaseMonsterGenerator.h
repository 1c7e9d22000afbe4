#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct BaseMonsterGenerator {  // what a spawner gives to the monsters that it brings
  RECORD(BaseMonsterGenerator, health, attackforce, speed)
  float health = 0;
  int attackforce = 0;
  float speed = 0;
};

}  // namespace game
