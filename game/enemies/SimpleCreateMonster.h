// Timed spawners of a level script, without waves.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/records/ObstacleTriggerInfoData.h"

namespace game {

class SimpleCreateMonster final : public Component {
 public:
  COMPONENT(SimpleCreateMonster, Component, isEnable, Init, StartUpdate)
  void Init() { isEnable = false; }
  void StartUpdate() { isEnable = true; }
  void Serialize(DataRecords<SimpleMonsterGeneratorInfoData>& infos) const {
    if (!infos_.empty()) infos = infos_;
  }
  void DeSerialize(const DataRecords<SimpleMonsterGeneratorInfoData>& infos) { infos_ = infos; }
  bool isEnable = false;  // the spawners run

 private:
  DataRecords<SimpleMonsterGeneratorInfoData> infos_;
};

}  // namespace game
