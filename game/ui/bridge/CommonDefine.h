#pragma once
#include "game/common/settings/PlayerUtils.h"

namespace game {

class StoredCount {  // kept between starts; 0 at first
 public:
  explicit constexpr StoredCount(const char* key) : key_(key) {}
  operator int() const { return PlayerUtils::GetInt(key_, 0); }
  const StoredCount& operator=(int value) const { return PlayerUtils::Save(key_, value), *this; }

 private:
  const char* key_;
};

struct CommonDefine {  // how often gifts were offered or taken
  static constexpr StoredCount CurrentOpenWingGiftUICount{"_currentOpenWingsGiftUICount"},
      CurrentResurrectionGiftCount{"_currentResurrectionGiftCount"},
      FreeResurrectionGiftInaGameCount{"_freeResurrectionGiftInaGameCount"},
      FreeDoubleShootGiftCount{"_freeDoubleShootGiftCount"}, FirstTimeGetRobot{"_FirstTimeGetRobot"},
      FirstUseGetRobotGift{"_FirstUseGetRobotGift"};
};

}  // namespace game
