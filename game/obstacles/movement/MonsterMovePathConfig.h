// A path that spawners, level scripts and behaviour graphs assign to monsters, obstacles and cameras.
#pragma once
#include "game/obstacles/movement/MovePath.h"

namespace game {

class MonsterMovePathConfig final : public MovePath {
 public:
  COMPONENT(MonsterMovePathConfig, MovePath)
  void DeSerialize(const BaseMovePathInfoData&);  // set `type` first
};

}  // namespace game
