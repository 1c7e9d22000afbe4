// A hero's level and the prices of upgrades, for the screens that upgrade heroes. Prices of type int are price IDs;
// they are 0 if there is no such hero.
#pragma once
#include "game/progression/purchase/PayTools.h"

namespace game {

struct HeroLevels {
  static constexpr int maxLevel = 5;
  int role;
  int level() const;  // from 1 to `maxLevel`
  bool canUpgrade() const { return level() < maxLevel; }
  int unlockPriceId() const;
  int nextLevelPriceId() const;     // price of the hero's next level
  PayPrice nextLevelPrice() const;  // price of the next level; free if it is a gift, `PayPrice()` at the highest level
  int maxLevelPriceId() const;      // price of all remaining levels at once
};

}  // namespace game
