// A monster as a layout places it, or as it is.
#pragma once
#include "game/leveldata/records/MonsterFieldInfoData.h"

namespace game {

class MonsterControl;

struct MonsterFieldInfo : MonsterFieldInfoData {
  static std::shared_ptr<MonsterFieldInfo> CreateMonsterFieldInfo(const MonsterControl&);
  void GetData(const MonsterControl&);
  void SetMonsterFileInfo(MonsterControl&) const;
};

}  // namespace game
