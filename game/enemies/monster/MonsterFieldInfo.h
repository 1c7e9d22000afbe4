// The values that a layout stores for a monster, with functions to read them from a monster and apply them to one.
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
