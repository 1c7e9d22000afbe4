// Between what road files store of a layout and what a run works with. The target is given.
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
  // A run's records extend the stored ones, so these serve either way round. No record within them is shared.
  static void TransObstacleComponentFiledInfo(ObstacleComponentFieldInfoData&, const ObstacleComponentFieldInfoData&);
  static void TransObstacleContainerFieldInfo(ObstacleContainerFieldInfoData&, const ObstacleContainerFieldInfoData&);
  static void TransPropSpawnInfo(PropSpawnInfoData&, const PropSpawnInfoData&);
  static void TransMonsterFieldInfo(MonsterFieldInfoData&, const MonsterFieldInfoData&);
  static void TransObstacleTrigger(ObstacleTriggerInfoData&, const ObstacleTriggerInfoData&);

  static void TransPickupGroup(PickupSpawnGroup&, const PickupSpawnGroupData&, bool isPlaying);
  static void TransPickupGroupData(PickupSpawnGroupData&, const PickupSpawnGroup&);
};

}  // namespace game
