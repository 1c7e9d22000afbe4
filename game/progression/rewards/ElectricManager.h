// The player can assemble an egg from four components, and use chips in place of missing ones. This class randomly
// chooses what the egg contains. It can also choose components to place on the road, but this function isn't used.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct ElectricLotteryConfig {  // a row of the table "ElectricLotteryConfig": a prize
  RECORD(ElectricLotteryConfig, lotteryId, reward, probality, showProablity, spriteName, desrection)
  int lotteryId = 0;
  std::string reward;     // item ID and count: "2_1500"
  int probality = 0;      // weight in the draw
  int showProablity = 0;  // weight when choosing a prize to show as an example
  std::string spriteName, desrection;

  std::shared_ptr<Item> item;  // parsed from `reward`
  void Parse();
};

struct DropElectricItemConfig {  // a row of "ElectricDropConfig": an egg component that may appear on the road
  RECORD(DropElectricItemConfig, itemId, prablity, dailyCount)
  int itemId = 0;
  int prablity = 0;    // approximate chance, in thousandths
  int dailyCount = 0;  // maximum number per day
};

class ElectricManager final : public Component {
 public:
  COMPONENT(ElectricManager, Component, lotteryItems, dropItems, Initialize, GetRandomRewardId, ElectricRewardLackCount,
            GetDropElectricItemId, GetTodayElectricCount, AddTodayGetCount)
  static constexpr int firstComponentId = 1400, lastComponentId = 1403, chipId = 1404, chipsPerComponent = 5;
  static inline Ref<ElectricManager> instance;
  std::vector<ElectricLotteryConfig> lotteryItems;
  std::vector<DropElectricItemConfig> dropItems;
  void onCreate() override { instance = this; }
  void Initialize();
  void OnCfgUpdateResult(const std::string& table);

  // ---- Draws ----
  // These two functions log an error and return null if there are no prizes.
  std::shared_ptr<Item> GetRewardItem() const;
  const ElectricLotteryConfig* GetRandomRewardItem() const;  // chooses a prize to show as an example
  int GetRandomRewardId() const;                             // same, but returns the item ID, or 0 if there is no prize
  int GetAllPrablity() const;
  int GetAllShowPrablity() const;

  // ---- Components and chips ----
  static int ElectricRewardLackCount();  // number of chips that the player still needs for an egg
  static int GetElctricCount(int itemId);
  static void SpendComponents();  // takes one of each egg component, and chips in place of any that are missing

  // ---- Components on the road (not used); each has a maximum number per day ----
  int GetDropElectricItemId() const { return GetDropId(); }
  int GetDropId() const;  // item ID of the egg component to place on the road, or 0
  static int GetTotalProperty(const std::vector<DropElectricItemConfig>&);
  std::vector<DropElectricItemConfig> GetReaminConfig() const;  // egg components that may still appear today
  static int GetTodayElectricCount(int itemId);
  static void AddTodayGetCount(int itemId, int count);
  static void ResetTodayCount();

  static constexpr const char *prizes = "ElectricLotteryConfig", *drops = "ElectricDropConfig";
  static void WriteElectlotteryConfig();  // developer tool: writes the table of prizes
  static void WriteElectDropConfig();     // developer tool: writes the table of egg components
};

}  // namespace game
