#include "game/obstacles/movement/MonsterMovePathConfig.h"

#include "game/obstacles/movement/BaseMovePathInfo.h"

namespace game {

REGISTER(MonsterMovePathConfig)

void MonsterMovePathConfig::DeSerialize(const BaseMovePathInfo& info) {
  needDestroyWhenMoveEnd = info.needDestroyWhenMoveEnd;
  isLocal = info.isLocal;
  buildAttribute(info);
}

}  // namespace game
