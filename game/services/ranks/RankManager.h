#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct RankManager : Component {
  static inline Ref<RankManager> instance;
  int highestScore = 0, highestDistance = 0;
  void onGotBeatOver(std::string) {}
};

}  // namespace game
