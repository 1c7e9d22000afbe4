// Manages the heroes' wings, which are items 500, 501 and so on, and have levels 1 to 5.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct WingsConfig {  // a row of the table "WingsConfig"
  RECORD(WingsConfig, m_WingsId, m_Name, payConfigId, targetRoleId, QualityImg, OneKeyPriceId, LevelUpPrices,
         LevelValues, GetLevelValue, GetLevelUpgradePrice)
  int m_WingsId = 0;
  std::string m_Name = "翅膀名称";
  int payConfigId = 0;  // price ID of the wings
  int targetRoleId = 0;
  std::string QualityImg;
  int OneKeyPriceId = 0;      // price ID for upgrading straight to the highest level
  std::string LevelUpPrices;  // price IDs for upgrading from levels 1, 2, …, separated by ','
  // Numbers that the wings screen shows for levels 1, 2, …, separated by ','. They have no other effect.
  std::string LevelValues;

  void InitData();  // parses `LevelUpPrices` and `LevelValues`
  int GetLevelValue(int level) const;
  int GetCurLevelValue() const;
  int GetLevelUpgradePrice(int level) const;
  std::vector<int> upgradePrices, levelValues;
};

class WingsManager final : public Component {
 public:
  COMPONENT(WingsManager, Component, configList, IsAllWingsGot, IsGetCurrentWings, GetLockedWingsId)
  static inline Ref<WingsManager> instance;
  static constexpr int WingsStartId = 500, WingsMaxLevel = 5;
  std::vector<std::shared_ptr<WingsConfig>> configList;
  void onCreate() override;

  // ---- Functions that accept an item ID or an index (0 is item 500) ----
  static int GetWingsItemId(int id) { return id < WingsStartId ? id + WingsStartId : id; }
  static std::shared_ptr<Item> GetWingsItem(int id);
  std::shared_ptr<WingsConfig> GetWingsConfig(int wingsId) const;  // null if there are no such wings

  // ---- Functions that accept only item IDs ----
  int WingsCount() const { return int(configList.size()); }
  bool IsWingsMaxLevel(int wingsId) const;
  bool IsAllWingsGot() const;
  bool IsAnyWingsGot() const;
  std::vector<int> GetLockedWingsId() const;

  // ---- The current hero's wings ----
  static int GetWingsIdByRole(int roleId) { return roleId + 400; }
  static int GetCurrentWingsId();
  bool IsGetCurrentWings() const;
  bool IsCurWingsMaxLevel() const;

  static constexpr const char* table = "WingsConfig";
  static void CreateWingsConfigs();  // developer tool: writes a sample table

 private:
  void loadData();
  void OnLoadDataEnd(const std::string& cfgName);
};

}  // namespace game
