// A monster as a layout places it.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"

namespace game {

struct MonsterFieldInfoData : IDataSerializable {
  int monsterID = 0;  // in the spawn registry, from 1
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  bool isSpawned = false, isHide = false;  // has come, has gone
  float health = 0;
  int attack = 0;
  float showDistance = 0, attackDistance = 0;
  std::shared_ptr<BaseMovePathInfoData> idleMoveInfo;
  float showRate = 1;
  bool isLookPlayer = false;
  float hurtDistance = 1000;  // from the hero: farther away, bullets do nothing
  float towardSpeed = 1, afterMoveEndWaitTime = 0;
  bool HurtStillMove = false, isCheckRoadDis = false;
  Vec3 dropPosition;  // where its entrance ends
  float dropSpeed = 10, hpScale = 1;
  int flyPosId = 0;  // beside the hero, from 1
  bool isShowAni = true, isNeedAwake = false;
  float AwakeDistance = 150, walkAwakeDistance = 10;
  int dropType = 0, dropItemId = 0, dropItemNum = 0;

  void Serialize(DataSerializer&) override;
};
using MonsterFieldInfoFactory = DefaultDataSerializableFactory<MonsterFieldInfoData>;

}  // namespace game
