// Purchases in one call, over a price record: fragments pay first, then coins or diamonds, then money. Whoever lacks a
// currency that alone would pay buys some.
#pragma once
#include "game/progression/purchase/PayTools.h"
#include "game/services/payment/PayConfig.h"

namespace game {

ENUM(DealPayReason, 解锁, 升级, 一键满级, 购买物品)

// Without a price record a thing costs what its charge does; where there is none it can't be had. Who doesn't want to be
// asked a second time says so with the last argument.
struct PayLogicManager {
  static void dealUnlock(const PayConfigItem*, int itemId, int minLevel, PayPos, const CallBack_Void_B&, bool = true);
  static void dealUpgrade(const PayConfigItem*, int itemId, int toLevel, PayPos, const CallBack_Void_B&, bool = true);
  static void dealQuickUpgrade(const PayConfigItem*, int itemId, int maxLevel, PayPos, const CallBack_Void_B&,
                               bool = true);
  static void dealBuy(const PayConfigItem*, int itemId, int buyCount, PayPos, const CallBack_Void_B&, bool = true);
  static void dealGift(const std::string& giftTag, int uniqueId, PayPos, const CallBack_Void_B&, bool = true);
  // force: its money has been paid.
  static void dealPay(const PayConfigItem&, int itemId, int toLevel, int buyCount, DealPayReason,
                      const CallBack_Void_B&, bool force, bool needCheckSecondSure);
};

}  // namespace game
