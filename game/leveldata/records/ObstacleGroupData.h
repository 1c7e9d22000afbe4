// The record of a layout: obstacles, monsters and other objects on a road piece.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/BossData.h"
#include "game/leveldata/records/CameraData.h"
#include "game/leveldata/records/EnemyControlData.h"
#include "game/leveldata/records/MarkerData.h"
#include "game/leveldata/records/MonsterFieldInfoData.h"
#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"
#include "game/leveldata/records/ObstacleContainerFieldInfoData.h"
#include "game/leveldata/records/ObstacleTriggerInfoData.h"
#include "game/leveldata/records/PickupSpawnGroupData.h"
#include "game/leveldata/records/PlebData.h"

namespace game {

struct ObstacleGroupData : IDataSerializable {
  bool canUseDriver = true;
  float ShowDistance = 300;
  DataRecords<ObstacleComponentFieldInfoData> obstacleInfoList;
  DataRecords<ObstacleContainerFieldInfoData> obstacleContainerList;
  DataRecords<PropSpawnInfoData> propSpawnInfos;
  DataRecords<BuffPropInfoData> buffPropInfos;
  DataRecords<PickupSpawnGroupData> pickupGroups;
  DataRecords<CameraParameterRecorderData> cameraParameterRecord;
  DataRecords<EnemyControlData> enemys;
  DataRecords<SwitchRoadModeData> roadModes;
  DataRecords<StoryControlData> storyControl;
  DataRecords<TutorialShowData> tutorialShow;
  DataRecords<BossData> bossList;
  DataRecords<PlebData> plebs;
  DataRecords<EnemyContainerData> enemyContainer;
  DataRecords<MonsterFieldInfoData> monsterInfoList;
  DataRecords<ObstacleTriggerInfoData> obstacleTriggerInfoList;

  void Serialize(DataSerializer&) override;
  void Clone(const ObstacleGroupData&);  // copies only `canUseDriver` and the obstacles, props and power-up boxes
};
using ObstacleGroupFactory = DefaultDataSerializableFactory<ObstacleGroupData>;

}  // namespace game
