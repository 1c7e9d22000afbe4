// The one way in which anything is sold: things, their levels, packs, steps of progress.
//
//   PayTools::BuyItem(itemId, priceId, 1, PayPos::商店界面, [](bool isBought) { … });
//
// The price goes and the thing comes in the same frame. Whoever has too few coins or diamonds is offered some for money,
// after which the purchase goes on, unless the thing has come from elsewhere by then. Screens may take every press here:
// a second one while a payment for the same thing runs, or right after it was sold, buys nothing. Nor does one of a row of
// quick taps that would go on to something dearer, or from coins to money: it is refused until the finger has rested.
// What comes by a payment is told in a tip, unless a screen tells it: the one that asked may be closed by then.
#pragma once
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"
#include "game/services/logs/LogSender.h"
#include "game/services/payment/ChargeTables.h"
#include "game/services/payment/PayCodes.h"

namespace game {

class Item;

ENUM(PayType, Currency, Money = 2, none)  // coins or diamonds; yuan; free

struct PayConfigItem;

struct PayPrice {
  RECORD(PayPrice, payType, itemId, payNum, canUseFrag, fragId, fragCount, lessBuyNum, payTag)
  PayPrice() = default;                  // there is no such price: it can't be paid
  explicit PayPrice(const Item& count);  // so many coins or diamonds
  explicit PayPrice(const PayConfigItem&);
  static PayPrice of(const std::shared_ptr<Item>& count);  // the same; none can't be paid
  static PayPrice free();
  static PayPrice money(float yuan = 1);  // its charge knows how much it is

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

struct Sale {  // what one press asks for
  // What money buys: so many of the item; a level, or at once the highest; a pack by its tag. NONE: a small step that
  // only coins and diamonds pay, and that quick presses buy again and again.
  ChargeType type = ChargeType::ITEM;
  int itemId = 0;
  int number = 1;  // or the level
  std::string tag;
  PayPrice price;
  int topUp = 0;           // of the currency for whoever lacks it; 0: as much as the price
  CallBack_Void log;       // tells what it is for, before each try
  CallBack_Void give;      // what is neither the item's count nor its level
  CallBack_Void_B answer;  // afterwards
  // Tells what has come by a payment, after it has; of a level or step, unless it is set: that its item has risen.
  std::function<std::string()> news;
  std::string refusal;  // told when the payment service says no
  int request = PayCodes::None;
};

class PayTools {
 public:
  RECORD(PayTools, (GetPrice, engine::overload<PayPrice(int)>), (BuyItem, engine::overload<void(int, int, int)>),
         (UpgradeItem, engine::overload<void(int, int, int)>), SpecialUser_BuyItemID, SpecialUser_PayReason,
         Is_ShowSpecialUserBuyItem, InitShowSpecialUserBuyItem)
  static PayPrice GetPrice(int priceId);  // one that can't be paid if there is no such price
  // Of that thing, of the pack that it stands for, or of its next level or all of them: money is taken by its charge, so
  // that tells how much.
  static PayPrice GetPrice(int priceId, int itemId, ChargeType type = ChargeType::ITEM);

  // The callback is told whether it was bought. False: the press buys nothing, and there will be no answer.
  static bool BuyItem(int _buyItemid, int _priceId, int _num, PayPos, const CallBack_Void_B&);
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

  // For all else that is sold. False: the press buys nothing, and there will be no answer.
  static bool Sell(const Sale&);

  static void AddItems(const std::vector<std::shared_ptr<Item>>&);  // and tells of them in a tip

  // ---- What the special users' dialog names, in place of the currency that is bought for it ----
  static inline int SpecialUser_BuyItemID = 0;
  static inline PayReason SpecialUser_PayReason = PayReason::Buy;
  static inline bool Is_ShowSpecialUserBuyItem = false;
  static void SetShowSpecialUserBuyItem(int _itemId, PayReason _reason);
  static void InitShowSpecialUserBuyItem() { Is_ShowSpecialUserBuyItem = false; }
};

}  // namespace game
