// A monster in a level layout.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"

namespace game {

struct MonsterFieldInfoData : IDataSerializable {
  int monsterID = 0;  // number in the spawn registry (SpawnManager), counted from 1
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  bool isSpawned = false;  // true once the monster has been created
  bool isHide = false;     // stored, but not used
  float health = 0;
  int attack = 0;
  float showDistance = 0, attackDistance = 0;
  std::shared_ptr<BaseMovePathInfoData> idleMoveInfo;
  float showRate = 1;
  bool isLookPlayer = false;
  float hurtDistance = 1000;  // bullets can't hurt the monster if it is farther from the hero than this
  float towardSpeed = 1, afterMoveEndWaitTime = 0;
  bool HurtStillMove = false, isCheckRoadDis = false;
  Vec3 dropPosition;  // stored, but has no effect
  float dropSpeed = 10, hpScale = 1;
  int flyPosId = 0;  // number of the monster's hover position in front of the hero, counted from 1; 0 if none
  bool isShowAni = true, isNeedAwake = false;
  float AwakeDistance = 150, walkAwakeDistance = 10;
  int dropType = 0, dropItemId = 0, dropItemNum = 0;

  void Serialize(DataSerializer&) override;
};
using MonsterFieldInfoFactory = DefaultDataSerializableFactory<MonsterFieldInfoData>;

}  // namespace game
