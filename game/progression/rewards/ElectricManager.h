// The egg that is put together of four components, for which chips may stand in: what may be in it, by chance, and how
// components come to lie on the road.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct ElectricLotteryConfig {  // a row of the table of that name: a prize
  RECORD(ElectricLotteryConfig, lotteryId, reward, probality, showProablity, spriteName, desrection)
  int lotteryId = 0;
  std::string reward;                    // "2_1500": item and count
  int probality = 0, showProablity = 0;  // its weights: drawn, and shown as what may be won
  std::string spriteName, desrection;

  std::shared_ptr<Item> item;  // read from `reward`
  void Parse();
};

struct DropElectricItemConfig {  // a row of the table "ElectricDropConfig": a component on the road
  RECORD(DropElectricItemConfig, itemId, prablity, dailyCount)
  int itemId = 0;
  int prablity = 0;  // in 1000
  int dailyCount = 0;
};

class ElectricManager final : public Component {
 public:
  COMPONENT(ElectricManager, Component, lotteryItems, dropItems, Initialize, GetRandomRewardId, ElectricRewardLackCount,
            GetDropElectricItemId, GetTodayElectricCount, AddTodayGetCount)
  static constexpr int firstComponent = 1400, lastComponent = 1403, chip = 1404, chipsForComponent = 5;
  static inline Ref<ElectricManager> instance;
  std::vector<ElectricLotteryConfig> lotteryItems;
  std::vector<DropElectricItemConfig> dropItems;
  void onCreate() override { instance = this; }
  void Initialize();
  void OnCfgUpdateResult(const std::string& table);

  // ---- Draws: none, and a line in the log, if there is nothing to draw ----
  std::shared_ptr<Item> GetRewardItem() const;
  const ElectricLotteryConfig* GetRandomRewardItem() const;  // only to be shown
  int GetRandomRewardId() const;                             // the same one's item; 0 if there is none
  int GetAllPrablity() const;
  int GetAllShowPrablity() const;

  // ---- What it takes ----
  static int ElectricRewardLackCount();  // chips that are missing for an egg
  static int GetElctricCount(int itemId);
  static void SpendComponents();  // one of each, or chips in its place

  // ---- Components on the road, so many of each a day ----
  int GetDropElectricItemId() const { return GetDropId(); }
  int GetDropId() const;  // 0: nothing
  static int GetTotalProperty(const std::vector<DropElectricItemConfig>&);
  std::vector<DropElectricItemConfig> GetReaminConfig() const;  // those that today may still bring
  static int GetTodayElectricCount(int itemId);
  static void AddTodayGetCount(int itemId, int count);
  static void ResetTodayCount();

  static constexpr const char *prizes = "ElectricLotteryConfig", *drops = "ElectricDropConfig";
  static void WriteElectlotteryConfig();
  static void WriteElectDropConfig();
};

}  // namespace game
