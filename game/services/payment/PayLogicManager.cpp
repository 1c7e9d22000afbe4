#include "game/services/payment/PayLogicManager.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

static bool isBusy(const CallBack_Void_B& callback) {
  bool isFree = PaymentManager::instance && PaymentManager::instance->CheckCanPay();
  if (!isFree) callback(false);
  return !isFree;
}
static PayConfigItem priceOr(const PayConfigItem* price, float money) {
  if (price) return *price;
  PayConfigItem made;
  made.priceInMoney = money;
  return made;
}

void PayLogicManager::dealUnlock(const PayConfigItem* price, int itemId, int minLevel, PayPos pos,
                                 const CallBack_Void_B& callback, bool) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Buy, itemId, minLevel, -1, pos);
  dealPay(priceOr(price, PaymentManager::FindItemBuyMoney(itemId, 1)), itemId, 1, 1, DealPayReason::解锁, callback,
          false, true);
}
void PayLogicManager::dealUpgrade(const PayConfigItem* price, int itemId, int toLevel, PayPos pos,
                                  const CallBack_Void_B& callback, bool needCheckSecondSure) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, itemId, toLevel, -1, pos);
  dealPay(priceOr(price, PaymentManager::FindItemUpgradeMoney(itemId, toLevel)), itemId, toLevel, 1,
          DealPayReason::升级, callback, false, needCheckSecondSure);
}
void PayLogicManager::dealQuickUpgrade(const PayConfigItem* price, int itemId, int maxLevel, PayPos pos,
                                       const CallBack_Void_B& callback, bool needCheckSecondSure) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, itemId, maxLevel, -1, pos);
  dealPay(priceOr(price, PaymentManager::FindItemQuickUpgradeMoney(itemId)), itemId, maxLevel, 1,
          DealPayReason::一键满级, callback, false, needCheckSecondSure);
}
void PayLogicManager::dealBuy(const PayConfigItem* price, int itemId, int buyCount, PayPos pos,
                              const CallBack_Void_B& callback, bool needCheckSecondSure) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Buy, itemId, 1, -1, pos);
  dealPay(priceOr(price, PaymentManager::FindItemBuyMoney(itemId, buyCount)), itemId, -1, buyCount,
          DealPayReason::购买物品, callback, false, needCheckSecondSure);
}
void PayLogicManager::dealGift(const std::string& giftTag, int uniqueId, PayPos pos, const CallBack_Void_B& callback,
                               bool needCheckSecondSure) {
  if (isBusy(callback)) return;
  LogSender::SaveIntentPayInfo(PayReason::Buy, uniqueId, 1, -1, pos);
  PaymentManager::instance->StartPayByTag(needCheckSecondSure ? PayCodes::None : PayCodes::NoConfirm, giftTag, 1,
                                          [callback](bool isPaid, int, int) { callback(isPaid); });
}

static void apply(int itemId, int toLevel, int buyCount, DealPayReason reason, bool isGranted) {
  auto items = ItemManager::instance;
  auto item = items->GetItem(itemId);
  if (reason == DealPayReason::购买物品) {
    if (!isGranted) items->AddItem(itemId, buyCount);
    return;
  }
  if (reason == DealPayReason::解锁 && item->Count() <= 0) items->AddItem(itemId, 1);
  if (reason == DealPayReason::一键满级 || item->Level() < toLevel) items->UpgradeItemTo(itemId, toLevel);
}

void PayLogicManager::dealPay(const PayConfigItem& price, int itemId, int toLevel, int buyCount, DealPayReason reason,
                              const CallBack_Void_B& callback, bool force, bool needCheckSecondSure) {
  auto items = ItemManager::instance;
  auto paid = [&](bool isGranted) {
    apply(itemId, toLevel, buyCount, reason, isGranted);
    callback(true);
  };
  if (price.buyInFragmentId > 0 && items->UseItem(price.buyInFragmentId, price.priceInFragment)) return paid(false);
  int currency = int(price.priceInCoin > 0 ? ItemID::Coin : price.priceInDiamond > 0 ? ItemID::Diamond : ItemID::None);
  int amount = price.priceInCoin > 0 ? price.priceInCoin : price.priceInDiamond;
  if (currency && items->UseItem(currency, amount)) return paid(false);

  auto payment = PaymentManager::instance;
  int request = needCheckSecondSure ? PayCodes::None : PayCodes::NoConfirm;
  auto goOn = [=](bool isPaid, int, int) {
    isPaid ? dealPay(price, itemId, toLevel, buyCount, reason, callback, true, true) : callback(false);
  };
  if (price.priceInMoney <= 0) {
    bool isFree = !currency && price.priceInMoney == 0 && price.priceInFragment <= 0;
    if (isFree) return paid(false);
    return currency ? payment->StartBuyItem(request, currency, price.priceInLess, goOn) : callback(false);
  }
  if (force) return paid(true);
  if (reason == DealPayReason::升级)
    payment->StartUpgrade(request, toLevel, itemId, goOn);
  else if (reason == DealPayReason::一键满级)
    payment->StartOneUpgrade(request, itemId, goOn);
  else
    payment->StartBuyItem(request, itemId, buyCount, goOn);
}

}  // namespace game
