// The prices of everything that is sold for real money.
//
// The payment service identifies each product by a charge ID. The table "chargeItems" lists the price of each charge
// ID. The table "item_charge" says which charge IDs buy an item, upgrade it or pay for a pack.
#pragma once
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"

namespace game {

// What a charge pays for:
// - ITEM: a certain quantity of an item
// - UPGRADE: an upgrade to a given level; pass the level as `nums` or `count`
// - ONEKEY_UPGRADE: an upgrade of several levels at once
// - MULTIPLE: a pack of several items
//
// ALL stands for any of these types. Only `findNearestChargeItem` accepts it.
ENUM(ChargeType, NONE, ITEM, UPGRADE, ONEKEY_UPGRADE, MULTIPLE, ALL)

struct chargeConfig {
  RECORD(chargeConfig, chargeId, money, count, desc, validateMessage, isGift)
  int chargeId = 0;
  float money = 0;  // yuan
  int count = 1;
  std::string desc = "desc";
  std::string validateMessage;  // conditions for the purchase, in the format of ChargeConditions.h
  int isGift = 0;
  void Init() {}
};

struct ChargeItemContent {
  RECORD(ChargeItemContent, itemId, nums, chargeId)
  int itemId = 0, nums = 0, chargeId = 0;
};
struct ChargeItem {  // a row of the table "item_charge"
  int id = 0, itemId = 0, type = 0;
  std::string tag = "tag";
  std::vector<ChargeItemContent> content;
  std::string desciption = "desc";
};
struct ChargeItemTmp {  // a ChargeItem as stored in the table, before `content` is parsed
  RECORD(ChargeItemTmp, id, itemId, type, tag, content)
  int id = 0, itemId = 0, type = 0;
  std::string tag = "tag";
  std::string content;  // comma-separated entries of the form <item ID>_<count or level>_<charge ID>
  ChargeItem Parse() const;
};

// Tries "NAME-vTAG" for each tag in order and returns the name of the first table that exists, or NAME if none does.
std::string tableVariant(const std::string& name, const std::vector<std::string>& tags);
// Returns the name of the original table, without the tags that `tableVariant` has added.
std::string baseTable(const std::string& variant);

class ChargeTables : public Component {
 public:
  COMPONENT(ChargeTables, Component, chargesFileName, chargesForItemFileName, HasChargeForTag, FindItemBuyMoney,
            FindItemUpgradeMoney, FindItemQuickUpgradeMoney, FindGiftMoney)
  // These are shared pointers, because a purchase in progress still uses its rows after the tables have been reloaded.
  using ChargeItemPtr = std::shared_ptr<const ChargeItem>;
  using ChargeConfigPtr = std::shared_ptr<const chargeConfig>;
  std::string chargesFileName = "chargeItems", chargesForItemFileName = "item_charge";

  void Initialize(const std::string& cardSymbol);
  void ChagesConfigLoadResult();
  void ChargesForItemsConfigLoadResult();
  void OnCfgUpgrade(const std::string& cfgName);

  // ---- Lookups; they return null if nothing is found ----
  ChargeConfigPtr getChargeItem(int chargeId) const;
  ChargeItemPtr FindChargeItemByTag(const std::string& tag) const;
  // Returns the charge for at least `nums` of the item or, for upgrades, for at least level `nums`. If an item has no
  // row of its own, this may be another item's charge.
  ChargeConfigPtr getChargeConfig(ChargeType, int itemId, int nums) const;
  // Returns the charge for the pack with this tag, or null for types other than MULTIPLE. Ignores `itemId` and `nums`.
  ChargeConfigPtr FindChargeConfig(ChargeType, int itemId, int nums, const std::string& tag) const;
  // Returns the table row for a purchase. If the item has no row of its own, this may be another item's row.
  //
  // Sets `entry` to the part of the row's `content` that the player pays for:
  // - ITEM: the first entry whose quantity is at least `nums`, or the last entry if there is none
  // - MULTIPLE: the first entry
  // - other types: the item's first entry whose quantity or level is at least `nums`, or nullopt if there is none
  ChargeItemPtr findNearestChargeItem(int itemId, int nums, ChargeType,
                                      std::optional<ChargeItemContent>* entry = nullptr) const;
  ChargeItemPtr getChargeItemInfo(int itemId, int nums) const {
    return findNearestChargeItem(itemId, nums, ChargeType::ALL);
  }
  ChargeItemPtr findItemByCharge(int chargeId) const;
  bool HasChargeForTag(const std::string& tag) const { return tagsToChargeIdMap.contains(tag); }
  // Returns true if there is a charge for exactly `count` of the item or, for upgrades, for exactly level `count`.
  bool HasChargeInfo(ChargeType, ItemID, int count) const;

  // ---- Prices in yuan; -1 if there is no charge ----
  // If the item has no row of its own, this may be another item's price (see `getChargeConfig`).
  static float FindItemBuyMoney(int itemId, int count);
  static float FindItemUpgradeMoney(int itemId, int level);
  static float FindItemQuickUpgradeMoney(int itemId);
  static float FindGiftMoney(const std::string& giftTag);

  // ---- Developer tools that write empty tables ----
  static void CreateDefaultChargeItemsCfg();
  static void CreateDefaultItemChargeCfg();

 private:
  ChargeItemPtr findChargeItem(ChargeType, int itemId) const;
  std::map<int, ChargeConfigPtr> configs;
  std::map<int, ChargeItemPtr> chargeIdToInfoMap;                 // rows of "item_charge" by `id`
  std::map<ChargeType, std::vector<int>> chargeTypeToChageIdMap;  // row `id`s by type, in table order
  std::map<std::string, ChargeItemPtr> tagsToChargeIdMap;
};

}  // namespace game
