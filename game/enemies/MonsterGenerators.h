// What spawners give to the monsters and obstacles that they bring.
#pragma once

namespace game {

struct BaseMonsterGenerator {
  float health = 0;
  int attackforce = 0;
  float speed = 0;
};
struct SimpleMonsterGenerator : BaseMonsterGenerator {};

}  // namespace game
