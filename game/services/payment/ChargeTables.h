// What charges cost and what they buy. The table "chargeItems" has the price of each charge id of the payment service;
// "item_charge" tells by which charges a thing is bought, raised or a pack paid.
#pragma once
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"

namespace game {

// So many of a thing; a thing to a level, which travels as the count; to the highest level at once; a pack.
ENUM(ChargeType, NONE, ITEM, UPGRADE, ONEKEY_UPGRADE, MULTIPLE, ALL)

struct chargeConfig {
  RECORD(chargeConfig, chargeId, money, count, desc, validateMessage, isGift)
  int chargeId = 0;
  float money = 0;  // yuan
  int count = 1;
  std::string desc = "desc", validateMessage;  // the latter: when the game centre lets it be bought
  int isGift = 0;
  void Init() {}
};

struct ChargeItemContent {
  RECORD(ChargeItemContent, itemId, nums, chargeId)
  int itemId = 0, nums = 0, chargeId = 0;
};
struct ChargeItem {
  int id = 0, itemId = 0, type = 0;
  std::string tag = "tag";
  std::vector<ChargeItemContent> content;
  std::string desciption = "desc";
};
struct ChargeItemTmp {  // as the table has it; content: "thing_count_charge,…"
  RECORD(ChargeItemTmp, id, itemId, type, tag, content)
  int id = 0, itemId = 0, type = 0;
  std::string tag = "tag", content;
  ChargeItem Parse() const;
};

// The table's variant for this device, "name-vTAG", by the first tag that has one; else the name itself.
std::string tableVariant(const std::string& name, const std::vector<std::string>& tags);
std::string tableOfVariant(const std::string& name);  // without the tag

class ChargeTables : public Component {
 public:
  COMPONENT(ChargeTables, Component, chargesFileName, chargesForItemFileName, HasChargeForTag, FindItemBuyMoney,
            FindItemUpgradeMoney, FindItemQuickUpgradeMoney, FindGiftMoney)
  // What is asked for stays whole for whoever holds it when the tables are read anew.
  using ChargeItemPtr = std::shared_ptr<const ChargeItem>;
  using ChargeConfigPtr = std::shared_ptr<const chargeConfig>;
  std::string chargesFileName = "chargeItems", chargesForItemFileName = "item_charge";

  void Initialize(const std::string& cardSymbol);
  void ChagesConfigLoadResult();
  void ChargesForItemsConfigLoadResult();
  void OnCfgUpgrade(const std::string& cfgName);

  // ---- All of these give none where there is none ----
  ChargeConfigPtr getChargeItem(int chargeId) const;
  ChargeItemPtr FindChargeItemByTag(const std::string& tag) const;
  // Exactly what serves the request.
  ChargeConfigPtr getChargeConfig(ChargeType, int itemId, int nums) const;
  ChargeConfigPtr FindChargeConfig(ChargeType, int itemId, int nums, const std::string& tag) const;
  // What comes nearest, and the entry to pay: if none has as many, the largest.
  ChargeItemPtr findNearestChargeItem(int itemId, int nums, ChargeType,
                                      std::optional<ChargeItemContent>* entry = nullptr) const;
  ChargeItemPtr getChargeItemInfo(int itemId, int nums) const {
    return findNearestChargeItem(itemId, nums, ChargeType::ALL);
  }
  ChargeItemPtr findChargeItemOf(int chargeId) const;  // what that charge buys
  bool HasChargeForTag(const std::string& tag) const { return tagsToChargeIdMap.contains(tag); }
  bool HasChargeInfo(ChargeType, ItemID, int count) const;  // exactly so many

  // ---- Yuan; -1: money can't buy it ----
  static float FindItemBuyMoney(int itemId, int count);
  static float FindItemUpgradeMoney(int itemId, int level);
  static float FindItemQuickUpgradeMoney(int itemId);
  static float FindGiftMoney(const std::string& giftTag);

  static void CreateDefaultChargeItemsCfg();  // empty tables, for whoever makes new ones
  static void CreateDefaultItemChargeCfg();

 private:
  ChargeItemPtr itemFor(ChargeType, int itemId) const;
  std::map<int, ChargeConfigPtr> configs;
  std::map<int, ChargeItemPtr> chargeIdToInfoMap;
  std::map<ChargeType, std::vector<int>> chargeTypeToChageIdMap;  // in the table's order
  std::map<std::string, ChargeItemPtr> tagsToChargeIdMap;
};

}  // namespace game
