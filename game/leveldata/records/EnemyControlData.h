// Enemies in level layouts. The file format supports these records, but no level contains any, and the game ignores
// them.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct BossAttackRandomData : IDataSerializable {
  int id = 0, probability = 0;

  void Serialize(DataSerializer&) override;
};
using BossAttackRandomFactory = DefaultDataSerializableFactory<BossAttackRandomData>;

struct BossRewardData : IDataSerializable {
  int itemID = 0, count = 0;

  void Serialize(DataSerializer&) override;
};
using BossRewardFactory = DefaultDataSerializableFactory<BossRewardData>;

struct EnemyControlData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 childLocalPos;
  Quat childLocalRot{0, 0, 0, 0};
  int containerID = 0, enemyType = 0, enemyId = 0;
  DataList<int> curveIds;
  int level = 0, HP = 0;
  float distance = 0, enterSpeed = 0, runSpeed = 0;
  int trackType = 0;
  float height = 0, shiftTarget = 0, trackLength = 0;
  int curIndex = 0;
  float deltaDistance = 0, track2Length = 0;
  int track2Index = 0;
  float track2DeltaDistance = 0, shiftOffset = 0, distaceOffset = 0;
  int dirType = 0;
  DataRecords<BossAttackRandomData> bossAttackRandom, bossAngryRandom;
  int npcPassType = 0;
  bool lookPlayer = true;
  float keepDuration = 0, keepDistance = 0, keepSpeed = 0;
  DataRecords<BossRewardData> bossReward;

  void Serialize(DataSerializer&) override;
};
using EnemyControlFactory = DefaultDataSerializableFactory<EnemyControlData>;

struct EnemyContainerData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int containerID = 0;
  float activeDistance = 0, keepDuration = 0, keepDistance = 0, keepSpeed = 0;

  void Serialize(DataSerializer&) override;
};
using EnemyContainerFactory = DefaultDataSerializableFactory<EnemyContainerData>;

}  // namespace game
