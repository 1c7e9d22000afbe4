#include "game/leveldata/records/EnemyControlData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(BossAttackRandomData, id, probability)

RECORD_KEYS(BossRewardData, itemID, count)

RECORD_KEYS(EnemyControlData, localPosition, localRotation, childLocalPos, childLocalRot, containerID, enemyType,
            enemyId, curveIds, level, HP, distance, enterSpeed, runSpeed, trackType, height, shiftTarget, trackLength,
            curIndex, deltaDistance, track2Length, track2Index, track2DeltaDistance, shiftOffset, distaceOffset,
            dirType, bossAttackRandom, bossAngryRandom, npcPassType, lookPlayer, keepDuration, keepDistance, keepSpeed,
            bossReward)

RECORD_KEYS(EnemyContainerData, localPosition, localRotation, localScale, containerID, activeDistance, keepDuration,
            keepDistance, keepSpeed)

}  // namespace game
