#pragma once
#include "game/common/settings/StoredValues.h"

namespace game {

// Stored counters for gifts that are offered or given to the player.
struct CommonDefine {
  static constexpr StoredCount CurrentOpenWingGiftUICount{"_currentOpenWingsGiftUICount"},
      CurrentResurrectionGiftCount{"_currentResurrectionGiftCount"},
      FreeResurrectionGiftInaGameCount{"_freeResurrectionGiftInaGameCount"},
      FreeDoubleShootGiftCount{"_freeDoubleShootGiftCount"}, FirstTimeGetRobot{"_FirstTimeGetRobot"},
      FirstUseGetRobotGift{"_FirstUseGetRobotGift"};
};

}  // namespace game
