// Buys an item with a single function call. A price record (PayConfigItem) can accept several kinds of payment. They
// are tried in this order: fragments, coins or diamonds, real money. If the price is only in coins or diamonds and the
// player has too few, the game offers to sell them some for real money.
//
// Currently, the game doesn't use these functions. The screens call PayTools instead.
#pragma once
#include "game/progression/purchase/PayTools.h"
#include "game/services/payment/PayConfig.h"

namespace game {

ENUM(DealPayReason, 解锁, 升级, 一键满级, 购买物品)

// If there is no price record, the player pays the price of the item's charge (a product that is sold for real money).
// If there is no charge either, the purchase fails. The last argument is `needCheckSecondSure`. If it is false, the
// game sells coins and diamonds without calling OnCostCurrencyListener, which shows a confirmation dialog. `dealUnlock`
// ignores this argument and always uses true.
struct PayLogicManager {
  static void dealUnlock(const PayConfigItem*, int itemId, int minLevel, PayPos, const CallBack_Void_B&, bool = true);
  static void dealUpgrade(const PayConfigItem*, int itemId, int toLevel, PayPos, const CallBack_Void_B&, bool = true);
  static void dealQuickUpgrade(const PayConfigItem*, int itemId, int maxLevel, PayPos, const CallBack_Void_B&,
                               bool = true);
  static void dealBuy(const PayConfigItem*, int itemId, int buyCount, PayPos, const CallBack_Void_B&, bool = true);
  static void dealGift(const std::string& giftTag, int uniqueId, PayPos, const CallBack_Void_B&, bool = true);
  // If `force` is true, the money has already been paid, and the item is granted without charging the player again.
  static void dealPay(const PayConfigItem&, int itemId, int toLevel, int buyCount, DealPayReason,
                      const CallBack_Void_B&, bool force, bool needCheckSecondSure);
};

}  // namespace game
