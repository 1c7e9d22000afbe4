// The one way in which progress and the shop's goods are paid: an item's price, its next level, or its highest at once.
//
//   PayTools::BuyItem(itemId, priceId, 1, PayPos::商店界面, [](bool isBought) { … });
//
// Whoever has too few coins or diamonds is offered some for money, after which the purchase goes on. Several may be under
// way at once: each keeps its own item, price and callback until it is answered.
#pragma once
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"
#include "game/services/logs/LogSender.h"

namespace game {

class Item;

ENUM(PayType, Currency, Money = 2, none)  // coins or diamonds; yuan; free

struct PayPrice {
  RECORD(PayPrice, payType, itemId, payNum, canUseFrag, fragId, fragCount, lessBuyNum, payTag)
  PayPrice() = default;                  // there is no such price: it can't be paid
  explicit PayPrice(const Item& count);  // so many coins or diamonds
  static PayPrice free();

  PayType payType = PayType::none;
  int itemId = 0;           // the currency
  float payNum = 1;         // of it, or yuan; 0 for what is free
  bool canUseFrag = false;  // so many of these may pay instead
  int fragId = 0, fragCount = 0;
  int lessBuyNum = 0;  // how much of the currency whoever lacks it buys
  std::string payTag;

  bool isInCurrency() const { return payType == PayType::Currency && payNum >= 1; }
  bool isKnown() const { return payType != PayType::none || payNum <= 0; }
};

class PayTools {
 public:
  RECORD(PayTools, GetPrice, (BuyItem, engine::overload<void(int, int, int)>),
         (UpgradeItem, engine::overload<void(int, int, int)>), SpecialUser_BuyItemID, SpecialUser_PayReason,
         Is_ShowSpecialUserBuyItem, InitShowSpecialUserBuyItem)
  static PayPrice GetPrice(int priceId);  // one that can't be paid if there is no such price

  // The callback is told whether it was bought; it isn't called when the fragments are missing that alone would pay.
  static void BuyItem(int _buyItemid, int _priceId, int _num, PayPos, const CallBack_Void_B&);
  // The same for whoever has told the log what it is for. This one always answers.
  static void Buy(int itemId, int priceId, int num, const CallBack_Void_B& callback);
  // These call back only when the item, which is unlocked too, has the level: the next one; or at once the highest.
  static void UpgradeItem(int _upgradeItemID, int _priceID, int _targetLevel, PayPos, const CallBack_Void_B&);
  static void UpgradeMaxItem(int _upgradeItemID, int _priceID, int _targetLevel, PayPos, const CallBack_Void_B&);
  static void UpgradeMaxLevel(int itemid, int maxLevel, int _priceId, PayPos, const CallBack_Void_B&);
  // The first hero's first upgrade costs nothing, whatever its price says.
  static bool IsPresent(int itemId, int level) { return itemId == int(ItemID::Role1) && level == 2; }
  // From no screen.
  static void BuyItem(int itemId, int priceId, int num) { BuyItem(itemId, priceId, num, PayPos::None, {}); }
  static void UpgradeItem(int itemId, int priceId, int level) { UpgradeItem(itemId, priceId, level, PayPos::None, {}); }

  // ---- For what is neither an item's count nor its level ----
  static bool Spend(const PayPrice&);  // from what the player has; false, and nothing happens, if it isn't enough
  // If it isn't, offers the coins or diamonds for money, `amount` of them or as many as the price. Once they are there,
  // it is for the caller to try again.
  static bool SpendOrOffer(const PayPrice&, const CallBack_Void& tryAgain, int amount = 0);

  static void AddItems(const std::vector<std::shared_ptr<Item>>&);  // and tells of them in a tip

  // ---- What the special users' dialog names, in place of the currency that is bought for it ----
  static inline int SpecialUser_BuyItemID = 0;
  static inline PayReason SpecialUser_PayReason = PayReason::Buy;
  static inline bool Is_ShowSpecialUserBuyItem = false;
  static void SetShowSpecialUserBuyItem(int _itemId, PayReason _reason);
  static void InitShowSpecialUserBuyItem() { Is_ShowSpecialUserBuyItem = false; }
};

}  // namespace game
