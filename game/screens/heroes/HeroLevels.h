// A hero's levels and what they cost, for the screens that raise him.
#pragma once
#include "game/progression/purchase/PayTools.h"

namespace game {

struct HeroLevels {
  static constexpr int best = 5;
  int role;
  int level() const;  // 1 to the best
  bool canRise() const { return level() < best; }
  int unlockPrice() const;  // ids of prices; 0 for someone unknown
  int nextPrice() const;    // of the next level
  PayPrice nextToPay() const;
  int bestPrice() const;  // of all that are left
};

}  // namespace game
