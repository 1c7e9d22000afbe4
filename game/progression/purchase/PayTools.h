// The one way in which progress and the shop's goods are paid: fragments first, then coins or diamonds, then money.
// Who lacks the currency is offered some for money, after which the purchase goes on.
#pragma once
#include "game/common/Common.h"
#include "game/services/logs/LogSender.h"

namespace game {

ENUM(PayType, Currency, Money = 2, none)

struct PayPrice {
  PayType payType = PayType::none;
  int itemId = 0;      // the currency
  float payNum = 0;    // of it, or yuan
  int lessBuyNum = 0;  // how much of the currency whoever lacks it buys
  bool canUseFrag = false;
  int fragId = 0, fragCount = 0;
};

struct PayTools {
  static PayPrice GetPrice(int priceId);  // none: free, or there is no such price

  // The callback is told whether it was bought.
  static void BuyItem(int itemId, int priceId, int num, PayPos, const CallBack_Void_B& callback);
  // These call back only when the level was raised: to the target; or at once to the highest.
  static void UpgradeItem(int itemId, int priceId, int targetLevel, PayPos, const CallBack_Void_B& callback);
  static void UpgradeMaxItem(int itemId, int priceId, int targetLevel, PayPos, const CallBack_Void_B& callback);
  static void UpgradeMaxLevel(int itemId, int maxLevel, int priceId, PayPos, const CallBack_Void_B& callback);
};

}  // namespace game
