// Converts the parts of a layout between the records in a road file and the records and components used during a run.
// The first argument is the destination.
#pragma once
#include "game/common/Common.h"

namespace game {

class PickupSpawnGroup;
struct MonsterFieldInfoData;
struct ObstacleComponentFieldInfoData;
struct ObstacleContainerFieldInfoData;
struct ObstacleTriggerInfoData;
struct PickupSpawnGroupData;
struct PropSpawnInfoData;

struct ObstacleGroupTransition {
  // These functions are used both to load and to save layouts. They copy nested records instead of sharing them.
  static void TransObstacleComponentFiledInfo(ObstacleComponentFieldInfoData&, const ObstacleComponentFieldInfoData&);
  static void TransObstacleContainerFieldInfo(ObstacleContainerFieldInfoData&, const ObstacleContainerFieldInfoData&);
  static void TransPropSpawnInfo(PropSpawnInfoData&, const PropSpawnInfoData&);
  static void TransMonsterFieldInfo(MonsterFieldInfoData&, const MonsterFieldInfoData&);
  static void TransObstacleTrigger(ObstacleTriggerInfoData&, const ObstacleTriggerInfoData&);

  static void TransPickupGroup(PickupSpawnGroup&, const PickupSpawnGroupData&, bool isPlaying);
  static void TransPickupGroupData(PickupSpawnGroupData&, const PickupSpawnGroup&);
};

}  // namespace game
