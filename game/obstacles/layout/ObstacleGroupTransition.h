// Between what road files store of a layout and what a run works with: a reader and a writer for each kind. The
// target is given, with its defaults; what has no twin in the source keeps them.
#pragma once
#include "game/common/Common.h"

namespace game {

class PickupSpawnGroup;
struct MonsterFieldInfo;
struct MonsterFieldInfoData;
struct ObstacleComponentFieldInfo;
struct ObstacleComponentFieldInfoData;
struct ObstacleContainerFieldInfo;
struct ObstacleContainerFieldInfoData;
struct ObstacleTriggerInfo;
struct ObstacleTriggerInfoData;
struct PickupSpawnGroupData;
struct PropSpawnInfo;
struct PropSpawnInfoData;

struct ObstacleGroupTransition {
  static void TransObstacleComponentFiledInfo(ObstacleComponentFieldInfo&, const ObstacleComponentFieldInfoData&);
  static void TransObstacleComponentFiledInfoData(ObstacleComponentFieldInfoData&, const ObstacleComponentFieldInfo&);
  static void TransObstacleContainerFieldInfo(ObstacleContainerFieldInfo&, const ObstacleContainerFieldInfoData&);
  static void TransObstacleContainerFieldInfoData(ObstacleContainerFieldInfoData&, const ObstacleContainerFieldInfo&);
  static void TransPropSpawnInfo(PropSpawnInfo&, const PropSpawnInfoData&);
  static void TransPropSpawnInfoData(PropSpawnInfoData&, const PropSpawnInfo&);
  static void TransPickupGroup(PickupSpawnGroup&, const PickupSpawnGroupData&, bool isPlaying);
  static void TransPickupGroupData(PickupSpawnGroupData&, const PickupSpawnGroup&);
  static void TransMonsterFieldInfo(MonsterFieldInfo&, const MonsterFieldInfoData&);
  static void TransMonsterFieldInfoData(MonsterFieldInfoData&, const MonsterFieldInfo&);
  static void TransObstacleTrigger(ObstacleTriggerInfo&, const ObstacleTriggerInfoData&);
  static void TransObstacleTriggerData(ObstacleTriggerInfoData&, const ObstacleTriggerInfo&);
};

}  // namespace game
