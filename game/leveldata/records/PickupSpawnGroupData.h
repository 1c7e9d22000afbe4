// Pickups, props and power-up boxes in a level layout.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct PickupSpawnGroupData1 : IDataSerializable {
  DataText name;
  int containerId = 0;
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int spawnGroupType = 0;
  DataList<Vec3> position;
  int spawnType = 0, spawnID = 0;
  float fruitRate = 0;
  bool isAllFruit = false;
  int minFruitIndex = 0, maxFruitIndex = 0;
  bool isTriggerCreate = false;
  DataList<Vec3> splinePointsPos;
  int spawnGroupTriggerType = 0, spawnGroupShowType = 0, spawnGroupEffectType = 0;
  float distance = 0, interval = 0, startSpeed = 0, height = 0, time = 0, shift = 0, forward = 0;
  Vec3 colliderCenter, colliderSize;

  void Serialize(DataSerializer&) override;
};

struct PickupSpawnGroupData : PickupSpawnGroupData1 {
  bool isAutoAbsorb = false;

  void Serialize(DataSerializer&) override;
};
using PickupSpawnGroupFactory = DefaultDataSerializableFactory<PickupSpawnGroupData>;

struct PropSpawnInfoData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int spawnID = 0;  // number in the spawn registry (SpawnManager), counted from 1
  float duration = 0, colliderRadius = 1, showRate = 1;

  void Serialize(DataSerializer&) override;
};
using PropSpawnInfo = PropSpawnInfoData;
using PropSpawnInfoFactory = DefaultDataSerializableFactory<PropSpawnInfoData>;

struct BuffPropInfoData : IDataSerializable {  // a power-up box; stored, but not used
  int type = 0;
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int spawnID = 0;
  float buffKeepDuration = 0, showRate = 1;
  Vec3 colliderSize{1, 1, 1};
  bool isShow = true;

  void Serialize(DataSerializer&) override;
};
using BuffPropInfoFactory = DefaultDataSerializableFactory<BuffPropInfoData>;

}  // namespace game
