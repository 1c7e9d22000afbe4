#include "game/leveldata/records/MonsterFieldInfoData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(MonsterFieldInfoData, monsterID, localPosition, localRotation, localScale, isSpawned, isHide, health,
            attack, showDistance, attackDistance, idleMoveInfo, showRate, isLookPlayer, hurtDistance, towardSpeed,
            afterMoveEndWaitTime, HurtStillMove, isCheckRoadDis, dropPosition, dropSpeed, hpScale, flyPosId, isShowAni,
            isNeedAwake, AwakeDistance, walkAwakeDistance, dropType, dropItemId, dropItemNum)

}  // namespace game
