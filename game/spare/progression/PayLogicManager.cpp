/*
 * Turns a request to unlock, upgrade or buy something into a Sale for PayTools. The functions for
 * items first check that a payment can start, then log the intent, choose a price record and leave
 * the rest to `dealPay`. `dealGift` makes the same check and log entry but builds its sale itself.
 * The callback gets false if the sale can't start; otherwise it travels with the sale as
 * `onResult`.
 */
#include "game/spare/progression/PayLogicManager.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

static int requestCode(bool isAskedAgain) { return isAskedAgain ? PayCodes::None : PayCodes::NoConfirm; }
static void sell(const Sale& sale) {
  // Passes a refusal on to the callback, so the caller gets an answer in this case too.
  if (!PayTools::Sell(sale)) sale.onResult(false);
}
static bool isBusy(const CallBack_Void_B& callback) {
  // A missing PaymentManager counts as busy. The callback has then already been told, so callers
  // just return.
  bool isFree = PaymentManager::instance && PaymentManager::instance->CheckCanPay();
  if (!isFree) callback(false);
  return !isFree;
}
static PayConfigItem priceOrDefault(const PayConfigItem* price, float money) {
  if (price) return *price;
  // Only the price in money is set; the other fields keep the defaults of the record.
  PayConfigItem made;
  made.priceInMoney = money;
  return made;
}

void PayLogicManager::dealUnlock(const PayConfigItem* price, int itemId, int minLevel, PayPos pos,
                                 const CallBack_Void_B& callback, bool) {
  if (isBusy(callback)) return;
  // Logged before the sale starts, so the entry records an intent and not a completed purchase.
  LogSender::SaveIntentPayInfo(PayReason::Buy, itemId, minLevel, -1, pos);
  dealPay(priceOrDefault(price, PaymentManager::FindItemBuyMoney(itemId, 1)), itemId, 1, 1, DealPayReason::解锁,
          callback, false, true);
}
void PayLogicManager::dealUpgrade(const PayConfigItem* price, int itemId, int toLevel, PayPos pos,
                                  const CallBack_Void_B& callback, bool needCheckSecondSure) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, itemId, toLevel, -1, pos);
  dealPay(priceOrDefault(price, PaymentManager::FindItemUpgradeMoney(itemId, toLevel)), itemId, toLevel, 1,
          DealPayReason::升级, callback, false, needCheckSecondSure);
}
void PayLogicManager::dealQuickUpgrade(const PayConfigItem* price, int itemId, int maxLevel, PayPos pos,
                                       const CallBack_Void_B& callback, bool needCheckSecondSure) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, itemId, maxLevel, -1, pos);
  dealPay(priceOrDefault(price, PaymentManager::FindItemQuickUpgradeMoney(itemId)), itemId, maxLevel, 1,
          DealPayReason::一键满级, callback, false, needCheckSecondSure);
}
void PayLogicManager::dealBuy(const PayConfigItem* price, int itemId, int buyCount, PayPos pos,
                              const CallBack_Void_B& callback, bool needCheckSecondSure) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Buy, itemId, 1, -1, pos);
  // The level of -1 is a filler: for this reason `dealPay` uses `buyCount` and doesn't read
  // `toLevel`.
  dealPay(priceOrDefault(price, PaymentManager::FindItemBuyMoney(itemId, buyCount)), itemId, -1, buyCount,
          DealPayReason::购买物品, callback, false, needCheckSecondSure);
}
void PayLogicManager::dealGift(const std::string& giftTag, int uniqueId, PayPos pos, const CallBack_Void_B& callback,
                               bool needCheckSecondSure) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Buy, uniqueId, 1, -1, pos);
  sell({.type = ChargeType::MULTIPLE,
        .itemId = uniqueId,
        .tag = giftTag,
        .price = PayPrice::money(),
        .onResult = callback,
        .request = requestCode(needCheckSecondSure)});
}

// Returns the price that the player has to pay. If they have too few coins or diamonds, this is the price in real
// money, if there is one.
static PayPrice effectivePrice(PayConfigItem config) {
  PayPrice price(config);
  // With a price of 500 coins, 300 coins owned and a `priceInMoney` of 6, this is true and the
  // player pays the 6 in money.
  bool hasInsufficientFunds =
      price.isInCurrency() && ItemManager::instance->GetItem(price.itemId)->Count() < int(price.payNum);
  // Without a price in money, the price in coins or diamonds stands even though the player has too
  // few.
  if (!hasInsufficientFunds || config.priceInMoney <= 0) return price;
  // Both must be cleared before the price is built again, or PayPrice would choose the currency
  // once more.
  config.priceInCoin = config.priceInDiamond = 0;
  return PayPrice(config);
}
// Granting twice does no harm: an item already owned isn't added again, and a higher level is
// never lowered.
static void unlock(int itemId, int level) {
  auto& items = *ItemManager::instance;
  auto item = items.GetItem(itemId);
  if (item->Count() <= 0) items.AddItem(itemId, 1);
  if (item->Level() < level) items.UpgradeItemTo(itemId, level);
}
void PayLogicManager::dealPay(const PayConfigItem& price, int itemId, int toLevel, int buyCount, DealPayReason reason,
                              const CallBack_Void_B& callback, bool force, bool needCheckSecondSure) {
  // The top-up amount comes from the original record, even if the effective price has switched to
  // real money.
  Sale sale{.itemId = itemId, .price = effectivePrice(price), .topUpAmount = price.priceInLess, .onResult = callback};
  sale.request = requestCode(needCheckSecondSure);
  bool isItemPurchase = reason == DealPayReason::解锁 || reason == DealPayReason::购买物品;
  // Unlocking and buying keep the default type of Sale.
  if (!isItemPurchase) sale.type = reason == DealPayReason::升级 ? ChargeType::UPGRADE : ChargeType::ONEKEY_UPGRADE;
  // The meaning of `number` depends on the type: a quantity for purchases, the target level for
  // upgrades.
  sale.number = isItemPurchase ? buyCount : toLevel;
  // Captures copies, so the function can still run after `dealPay` has returned.
  if (reason == DealPayReason::解锁) sale.grant = [=] { unlock(itemId, toLevel); };
  // Must come after the price is set above, because it replaces it.
  if (force) sale.price = PayPrice::free();
  sell(sale);
}

}  // namespace game
