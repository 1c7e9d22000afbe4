// Bosses in level layouts, and the items that they drop. The file format supports these records, but no level contains
// any, and the game ignores them.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

ENUM(BossDataDropItemObsType, 障碍物, 收集物)

struct BossDataDropItemVO : IDataSerializable {
  float time = 1;
  BossDataDropItemObsType obsType = BossDataDropItemObsType::障碍物;
  int obsId = 1, road = 0, hideRandom = 0;

  void Serialize(DataSerializer&) override;
  void SetData(const BossDataDropItemVO&);
};
using BossDataDropItemVOFactory = DefaultDataSerializableFactory<BossDataDropItemVO>;

struct BossDataDropVO : IDataSerializable {
  float lifeMin = 0;
  int roundInd = 1;
  DataRecords<BossDataDropItemVO> itemList = emptyValue;

  void Serialize(DataSerializer&) override;
  void SetData(const BossDataDropVO&);
};
using BossDataDropVOFactory = DefaultDataSerializableFactory<BossDataDropVO>;

struct BossData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int bossId = 1;
  float life = 100, activeDistance = 32, playerDistance = 32;
  DataRecords<BossDataDropVO> itemList = emptyValue;

  void Serialize(DataSerializer&) override;
  void SetData(const BossData&);
};
using BossDataFactory = DefaultDataSerializableFactory<BossData>;

}  // namespace game
