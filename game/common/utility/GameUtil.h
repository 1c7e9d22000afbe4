#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class GameUtil {
 public:
  RECORD(GameUtil, GetIDByRateArray, isFirstEnterPage, SaveEnterPage)
  static void SetObjectLayer(Ref<SceneObject> object, int layer);  // also affects all its children
  // Picks an index according to the weights. `p` should be a random number from 0 to the sum of the weights minus 1. If
  // it is higher, the function returns 0.
  static int GetIDByRateArray(const std::vector<int>& weights, int p);
  static bool isFirstEnterPage(const std::string& page);  // true until SaveEnterPage is called for the page
  static void SaveEnterPage(const std::string& page);
};

}  // namespace game
