#include "game/obstacles/movement/MonsterMovePathConfig.h"

#include "game/leveldata/records/BaseMovePathInfoData.h"

namespace game {

REGISTER(MonsterMovePathConfig)

void MonsterMovePathConfig::DeSerialize(const BaseMovePathInfoData& info) {
  needDestroyWhenMoveEnd = info.needDestroyWhenMoveEnd;
  isLocal = info.isLocal;
  buildAttribute(info);
}

}  // namespace game
