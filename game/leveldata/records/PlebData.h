// Passers-by in level layouts. The file format supports these records, but no level contains any, and the game ignores
// them.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

ENUM(PlebRunState, 正常行走, 逆向行走)
ENUM(PlebDataPickupType, 积分 = 36, 金币 = 39, 钻石, 碎片 = 44, 卡片 = 52, 宝箱, 抽奖券 = 57)

struct PlebDataPickupVO : IDataSerializable {
  PlebDataPickupType type = PlebDataPickupType::积分;
  int num = 0;

  void Serialize(DataSerializer&) override;
  void SetData(const PlebDataPickupVO&);
};
using PlebDataPickupVOFactory = DefaultDataSerializableFactory<PlebDataPickupVO>;

struct PlebData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int plebId = 1;
  PlebRunState runState = PlebRunState::正常行走;
  bool isHitNpc = false, isHitPlayer = false;
  float hitDistance = 10;
  bool isOut = false, isIn = false, isChangeSpeed = false;
  float speedScale = 1;
  bool isPlayAnim = false;
  DataText animName = emptyValue;
  bool isSpline = false;
  DataList<Vec3> points = emptyValue;
  float splineTime = 2;
  bool isDropProp = false;
  DataList<int> dropPropId;
  float dropPropDelayTime = 0, dropPropGapTime = 0, dropPropCountTotal = 0;
  bool isSelfProp = false;
  DataRecords<PlebDataPickupVO> selfSpawnDataList = emptyValue;
  int selfSpawnId = 1;
  bool isHitSpawn = false;
  DataList<int> hitSpawnIdList = emptyValue;
  bool isHitSpawnTest = false;  // not stored

  void Serialize(DataSerializer&) override;
  void SetData(const PlebData&);
};
using PlebDataFactory = DefaultDataSerializableFactory<PlebData>;

}  // namespace game
