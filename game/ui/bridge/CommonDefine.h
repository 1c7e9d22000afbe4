#pragma once
#include "game/common/settings/StoredValues.h"

namespace game {

// Settings that count how often gifts were offered or accepted.
struct CommonDefine {
  static constexpr StoredCount CurrentOpenWingGiftUICount{"_currentOpenWingsGiftUICount"},
      CurrentResurrectionGiftCount{"_currentResurrectionGiftCount"},
      FreeResurrectionGiftInaGameCount{"_freeResurrectionGiftInaGameCount"},
      FreeDoubleShootGiftCount{"_freeDoubleShootGiftCount"}, FirstTimeGetRobot{"_FirstTimeGetRobot"},
      FirstUseGetRobotGift{"_FirstUseGetRobotGift"};
};

}  // namespace game
