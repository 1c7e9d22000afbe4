#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class GameUtil {
 public:
  RECORD(GameUtil, GetIDByRateArray, isFirstEnterPage, SaveEnterPage)
  static void SetObjectLayer(Ref<SceneObject> object, int layer);  // all below it too
  // The place in `weights` where p falls when they are laid end to end; 0 when it falls outside.
  static int GetIDByRateArray(const std::vector<int>& weights, int p);
  static bool isFirstEnterPage(const std::string& page);
  static void SaveEnterPage(const std::string& page);
};

}  // namespace game
