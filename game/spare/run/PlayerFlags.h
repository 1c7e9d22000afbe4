// Statistics of a run. The game doesn't use them.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

class PlayerFlags final : public Component {
 public:
  COMPONENT(PlayerFlags, Component, resurectCount, beatBossCount, disCheck, isPre1000, startTime, isRideShark, isShield,
            isMagnet, isDoubleCoin, acquiredToyCardDistance, singleRoundCoin, SetSingleRoundCoin, Init, AddCostItem)
  static inline Ref<PlayerFlags> instance;
  void onCreate() override { instance = this; }

  void Init();  // resets the statistics for a new run
  void AddCostItem(int itemID, int num);

  int singleRoundCoin() const { return obfuscatedCoins_ - obfuscationOffset; }
  void SetSingleRoundCoin(int coins) { obfuscatedCoins_ = coins + obfuscationOffset; }
  static int PlayGameNum();  // number of runs, stored in the settings
  static void SetPlayGameNum(int);
  static bool isNewbie() { return PlayGameNum() < 3; }

  int resurectCount = 0, beatBossCount = 0;
  int disCheck = 0;
  bool isPre1000 = false;
  std::string startTime;  // local time, such as "2024-05-03 17:30:00"
  bool isRideShark = false, isShield = false, isMagnet = false, isDoubleCoin = false;
  std::shared_ptr<Item> acquiredToyCard;
  int acquiredToyCardDistance = 0;
  std::map<int, std::shared_ptr<Item>> costItems;  // by item ID

 private:
  // Added to the number of coins to make it harder for cheaters to find that number in memory.
  static constexpr int obfuscationOffset = 7919;
  int obfuscatedCoins_ = obfuscationOffset;
};

}  // namespace game
