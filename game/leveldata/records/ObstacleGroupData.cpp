#include "game/leveldata/records/ObstacleGroupData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(ObstacleGroupData, canUseDriver, ShowDistance, (obstacleInfoList, hidden), obstacleContainerList,
            (propSpawnInfos, hidden), (buffPropInfos, hidden), (pickupGroups, hidden), (cameraParameterRecord, hidden),
            (enemys, hidden), (roadModes, hidden), storyControl, tutorialShow, (bossList, hidden), (plebs, hidden),
            enemyContainer, (monsterInfoList, hidden), (obstacleTriggerInfoList, hidden))

void ObstacleGroupData::Clone(const ObstacleGroupData& other) {
  canUseDriver = other.canUseDriver;
  obstacleInfoList = other.obstacleInfoList;
  propSpawnInfos = other.propSpawnInfos;
  buffPropInfos = other.buffPropInfos;
}

}  // namespace game
