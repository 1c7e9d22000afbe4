// Sells items, packs, upgrades and upgrade steps. Some items need several steps to reach the next level.
//
//   PayTools::BuyItem(itemId, priceId, 1, PayPos::商店界面, [](bool isBought) { … });
//
// The price is taken and the goods are granted in the same frame. If the player has too few coins or diamonds, the game
// offers to sell them some for real money. After the payment, the purchase continues, unless the player has obtained
// the item in another way by then. A product that is sold for real money is called a charge.
//
// Screens can simply pass on every tap. PayTools rejects accidental ones (see AccidentalTaps.h), and those that come
// while a payment for the same item is in progress.
//
// After most payments, a short message (a tip) says what the player has received, unless a screen has already done so.
#pragma once
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"
#include "game/services/logs/LogSender.h"
#include "game/services/payment/ChargeTables.h"
#include "game/services/payment/PayCodes.h"

namespace game {

class Item;

// `Currency` is coins or diamonds. `none` means one of these:
// - If `PayPrice::canUseFrag` is true, the item can only be bought with fragments.
// - Otherwise, the item is free if `PayPrice::payNum` is 0. If it isn't 0, the price is unknown.
ENUM(PayType, Currency, Money = 2, none)

struct PayConfigItem;

struct PayPrice {
  RECORD(PayPrice, payType, itemId, payNum, canUseFrag, fragId, fragCount, lessBuyNum, payTag)
  PayPrice() = default;                  // an unknown price, which can't be paid
  explicit PayPrice(const Item& count);  // a price in coins or diamonds
  explicit PayPrice(const PayConfigItem&);
  static PayPrice of(const std::shared_ptr<Item>& count);  // an unknown price if `count` is null
  static PayPrice free();
  // Returns a price in real money. `yuan` is the amount to display; the player actually pays the price of the product
  // (see `Sale::type`). 0 means that the item is free. If `yuan` is negative, the price is unknown.
  static PayPrice money(float yuan = 1);

  PayType payType = PayType::none;
  int itemId = 0;           // ID of the currency
  float payNum = 1;         // price in this currency, or in yuan for real money; 0 if free
  bool canUseFrag = false;  // true if the player can pay with fragments
  int fragId = 0;           // item ID of the fragments
  int fragCount = 0;        // number of fragments needed
  int lessBuyNum = 0;       // suggested value for `Sale::topUpAmount`; `Sell` doesn't use it
  std::string payTag;

  bool isInCurrency() const { return payType == PayType::Currency && payNum >= 1; }
  bool isValid() const { return payType != PayType::none || payNum <= 0; }
};

struct Sale {  // a single purchase, usually started by a tap
  // What is sold. For payments with real money, this also determines the charge, that is, the product that the player
  // buys from the payment service.
  // - ITEM: `number` units of the item
  // - UPGRADE: an upgrade to level `number`
  // - ONEKEY_UPGRADE: an upgrade of several levels at once, to level `number`
  // - MULTIPLE: the pack with this `tag`
  // - NONE: anything else that costs only coins or diamonds, usually a single upgrade step. The player can buy several
  //   steps by tapping quickly.
  ChargeType type = ChargeType::ITEM;
  int itemId = 0;
  int number = 1;  // quantity to buy or, for upgrades, the item's new level
  std::string tag;
  PayPrice price;
  // If the player can't afford the price, the game offers to sell them this much of the currency for real money.
  // If this is 0, it offers as much as the full price.
  int topUpAmount = 0;
  CallBack_Void log;         // logs what the player is about to pay for; called before each attempt
  CallBack_Void grant;       // grants the goods; by default, adds or upgrades the item
  CallBack_Void_B onResult;  // called with true if the purchase succeeds, or with false if it fails
  // Returns the message that is shown after a payment. By default, only upgrades and upgrade steps have one.
  std::function<std::string()> successTip;
  std::string failureTip;        // shown if the goods cost real money and the payment is refused
  int request = PayCodes::None;  // identifies the part of the game that makes the sale; one of the PayCodes
};

class PayTools {
 public:
  RECORD(PayTools, (GetPrice, engine::overload<PayPrice(int)>), (BuyItem, engine::overload<void(int, int, int)>),
         (UpgradeItem, engine::overload<void(int, int, int)>), SpecialUser_BuyItemID, SpecialUser_PayReason,
         Is_ShowSpecialUserBuyItem, InitShowSpecialUserBuyItem)
  static PayPrice GetPrice(int priceId);  // returns an unknown price if there is no such ID
  // Same, but if the price is in money, returns the price of the item's charge (the product that is sold for real
  // money) instead, because that is what the player actually pays. For UPGRADE, this is the charge for the next level.
  // For ONEKEY_UPGRADE, it is the charge for upgrading several levels at once.
  static PayPrice GetPrice(int priceId, int itemId, ChargeType type = ChargeType::ITEM);

  // Returns false if the purchase can't start, for example because the tap was accidental. In that case, the callback
  // isn't called. Otherwise, it is called with true if the player has the item now, and with false if the purchase has
  // failed. If the player has to pay money, this may take a while, or never happen if the payment service doesn't
  // answer.
  static bool BuyItem(int _buyItemid, int _priceId, int _num, PayPos, const CallBack_Void_B&);
  // Like BuyItem, but also calls the callback with false if the purchase can't start. Doesn't log what the player is
  // about to pay for, and lets the caller show the message about the new item.
  static void Buy(int itemId, int priceId, int num, const CallBack_Void_B& callback);
  // These functions upgrade an item to the given level: `UpgradeItem` by one level, the others usually by several. If
  // the player doesn't own the item, it is granted as well. The callback is called only if the upgrade succeeds.
  static void UpgradeItem(int _upgradeItemID, int _priceID, int _targetLevel, PayPos, const CallBack_Void_B&);
  static void UpgradeMaxItem(int _upgradeItemID, int _priceID, int _targetLevel, PayPos, const CallBack_Void_B&);
  static void UpgradeMaxLevel(int itemid, int maxLevel, int _priceId, PayPos, const CallBack_Void_B&);
  // The first upgrade of the first hero is free, whatever the price record says.
  static bool IsPresent(int itemId, int level) { return itemId == int(ItemID::Role1) && level == 2; }
  // Called by console commands.
  static void BuyItem(int itemId, int priceId, int num) { BuyItem(itemId, priceId, num, PayPos::None, {}); }
  static void UpgradeItem(int itemId, int priceId, int level) { UpgradeItem(itemId, priceId, level, PayPos::None, {}); }

  // Sells anything else. Returns false if the sale can't start; in that case, `onResult` isn't called.
  static bool Sell(const Sale&);

  // Call this when a press reveals an item's price. The player then has to pause before the next press can cost real
  // money.
  static void notePriceShown(int itemId);

  static void AddItems(const std::vector<std::shared_ptr<Item>>&);  // grants the items and shows a list of them

  // ---- The item that the player needs coins or diamonds for ----
  // The extra confirmation dialog for payments (see PaymentSDK::IsSpecialUser) mentions this item. Currently, the game
  // never shows this dialog.
  static inline int SpecialUser_BuyItemID = 0;
  static inline PayReason SpecialUser_PayReason = PayReason::Buy;
  static inline bool Is_ShowSpecialUserBuyItem = false;
  static void SetShowSpecialUserBuyItem(int _itemId, PayReason _reason);
  static void InitShowSpecialUserBuyItem() { Is_ShowSpecialUserBuyItem = false; }
};

}  // namespace game
