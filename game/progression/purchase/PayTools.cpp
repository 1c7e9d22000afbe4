#include "game/progression/purchase/PayTools.h"

#include <algorithm>
#include <map>

#include "engine/input/Input.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/text/LanguageManager.h"
#include "game/services/payment/PayConfig.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(PayPrice)
REGISTER(PayTools)

// ---- Prices --------------------------------------------------------------------------------------
PayPrice::PayPrice(const Item& count)
    : payType(PayType::Currency), itemId(count.itemId), payNum(float(count.Count())), lessBuyNum(count.Count()) {}
PayPrice PayPrice::of(const std::shared_ptr<Item>& count) { return count ? PayPrice(*count) : PayPrice(); }
PayPrice PayPrice::free() {
  PayPrice price;
  price.payNum = 0;
  return price;
}

PayPrice PayPrice::money(float yuan) {
  PayPrice price;
  if (yuan < 0) return price;
  price.payNum = yuan;
  if (yuan > 0) price.payType = PayType::Money;
  return price;
}
PayPrice::PayPrice(const PayConfigItem& config) : PayPrice(money(config.priceInMoney)) {
  canUseFrag = config.priceInFragment > 0;
  if (canUseFrag) fragId = config.buyInFragmentId, fragCount = config.priceInFragment;
  if (config.priceInCoin <= 0 && config.priceInDiamond <= 0) return;
  payType = PayType::Currency;
  itemId = int(config.priceInCoin > 0 ? ItemID::Coin : ItemID::Diamond);
  payNum = float(config.priceInCoin > 0 ? config.priceInCoin : config.priceInDiamond);
  lessBuyNum = config.priceInLess;
}
PayPrice PayTools::GetPrice(int priceId) {
  if (auto config = PayConfigManager::getPayConfig(priceId)) return PayPrice(*config);
  VelkarLog::Error("price " + std::to_string(priceId) + " not found");
  return {};
}
static float priceInYuan(int itemId, ChargeType type) {
  if (type == ChargeType::ONEKEY_UPGRADE) return ChargeTables::FindItemQuickUpgradeMoney(itemId);
  if (type != ChargeType::UPGRADE) return ChargeTables::FindItemBuyMoney(itemId, 1);
  return ChargeTables::FindItemUpgradeMoney(itemId, ItemManager::instance->GetItem(itemId)->Level() + 1);
}
PayPrice PayTools::GetPrice(int priceId, int itemId, ChargeType type) {
  PayPrice price = GetPrice(priceId);
  bool isPricedInMoney = price.payType == PayType::Money && itemId;
  float yuan = isPricedInMoney ? priceInYuan(itemId, type) : 0;
  if (yuan > 0) price.payNum = yuan;
  return price;
}

// ---- One sale ------------------------------------------------------------------------------------
// Remembers the most recent sale of each item. It is attached to the inventory.
class Deals final : public Component {
 public:
  COMPONENT(Deals, Component)
  struct Deal {
    double soldAt = -1;                       // see `Input::now`
    double triedAt = -1;                      // when the player last tried to buy the item, successfully or not
    int changesAtStep = -1;                   // `AccidentalTaps::changes` at an upgrade step; -1 after other sales
    LongWait beforePayment;                   // see `Sell`
    bool isAsked = false;                     // true while the player is being asked to pay money
    std::shared_ptr<const PayCharge> charge;  // null while the payment is waiting for an earlier one
    bool isPaying() const { return isAsked && (!charge || charge->isPending()); }
  };
  static Deal& of(int itemId) { return ItemManager::instance->object().getOrAdd<Deals>()->deals[itemId]; }

  // Presses that come too early also start the wait again if they don't reach `Sell`, for example because they miss the
  // button. But a player who hasn't tried to buy the item for some seconds is doing something else.
  void onFrame() override {
    if (!AccidentalTaps::wasPressed()) return;
    for (auto& [itemId, deal] : deals)
      if (Input::now() - deal.triedAt < 5) deal.beforePayment.isOver();
  }

 private:
  std::map<int, Deal> deals;
};
REGISTER(Deals)

namespace {

bool spend(const PayPrice& price) {
  auto& items = *ItemManager::instance;
  if (price.canUseFrag && items.UseItem(price.fragId, price.fragCount)) return true;
  if (price.payType == PayType::none) return !price.canUseFrag && price.isValid();
  return price.isInCurrency() && items.UseItem(price.itemId, int(price.payNum));
}

bool isUpgrade(const Sale& sale) { return sale.type == ChargeType::UPGRADE || sale.type == ChargeType::ONEKEY_UPGRADE; }
bool isAlreadyOwned(const Sale& sale) {
  auto item = ItemManager::instance->GetItem(sale.itemId);
  if (isUpgrade(sale)) return item->Level() >= sale.number;
  return sale.type == ChargeType::ITEM && item->Count() > 0 && ItemManager::HighestLevel(*item) > 0;
}
void answer(const Sale& sale, bool isSold) {
  if (sale.onResult) sale.onResult(isSold);
}

void upgrade(int itemId, int level) {
  auto& items = *ItemManager::instance;
  auto item = items.GetItem(itemId);
  if (item->Count() == 0) items.AddItem(itemId, 1);
  items.UpgradeItemTo(itemId, std::max(level, item->Level()));  // a gift may have raised the level during the payment
}
void finish(const Sale& sale, int chargeId, int num) {
  auto& deal = Deals::of(sale.itemId) = {.soldAt = Input::now(), .triedAt = Input::now()};
  if (sale.type == ChargeType::NONE) deal.changesAtStep = AccidentalTaps::changes();
  deal.beforePayment.start();
  Replies::give(Reply::Gained);
  bool isAlreadyGranted = chargeId != -1;  // if true, the payment has already added the items
  if (sale.grant)
    sale.grant();
  else if (isUpgrade(sale))
    upgrade(sale.itemId, sale.number);
  else if (!isAlreadyGranted)
    ItemManager::instance->AddItem(sale.itemId, sale.number);
  Log::d("result is True  cid is " + std::to_string(chargeId) + "  num is " + std::to_string(num));
  answer(sale, true);
}

// ---- Payments ------------------------------------------------------------------------------------
std::string nameOf(int itemId) { return ItemManager::instance->GetItem(itemId)->name; }
// Returns true if the item was sold in this frame, but not if the sale became unnecessary because the player got the
// item as a gift during the payment.
bool wasJustSold(const Sale& sale) { return Deals::of(sale.itemId).soldAt == Input::now(); }
// Shows a tip that says what the player has received for a payment. Returns false if there is no tip to show.
bool announceSale(const Sale& sale) {
  if (!wasJustSold(sale)) return false;
  bool isUpgradeOrStep = isUpgrade(sale) || sale.type == ChargeType::NONE;
  if (!sale.successTip && !isUpgradeOrStep) return false;
  Replies::announceIfNeeded(sale.successTip ? sale.successTip() : nameOf(sale.itemId) + "升级成功");
  return true;
}
void charge(const Sale& sale) {
  auto& payment = *PaymentManager::instance;
  auto paid = [sale](bool isPaid, int chargeId, int num) {
    Deals::of(sale.itemId).isAsked = false;
    if (isPaid) {
      finish(sale, chargeId, num);
      return void(announceSale(sale));
    }
    Log::d("result is False  cid is " + std::to_string(chargeId) + "  num is " + std::to_string(num));
    bool isRefused = chargeId != -1;  // if false, don't show a tip, because the player may have paid
    if (isRefused && !sale.failureTip.empty())
      Replies::give(Reply::Refused, LanguageManager::GetString(sale.failureTip));
    answer(sale, false);
  };
  if (sale.type == ChargeType::UPGRADE)
    payment.StartUpgrade(sale.request, sale.number, sale.itemId, paid);
  else if (sale.type == ChargeType::ONEKEY_UPGRADE)
    payment.StartOneUpgrade(sale.request, sale.itemId, paid);
  else if (sale.type == ChargeType::MULTIPLE)
    payment.StartPayByTag(sale.request, sale.tag, 1, paid);
  else
    payment.StartBuyItem(sale.request, sale.itemId, sale.number, paid);
}
bool sell(const Sale&, bool canCostMoney = true);
// Returns a callback that continues a sale after the payment that it had to wait for, such as one for the coins needed,
// unless the player has obtained the item or upgrade in the meantime.
CallBack_Void_B saleContinuation(const Sale& sale) {
  auto item = ItemManager::instance->GetItem(sale.itemId);
  return [sale, item, level = item->Level()](bool isDue) {
    bool isSold = !std::exchange(Deals::of(sale.itemId).isAsked, false);
    bool isRaised = sale.type != ChargeType::ITEM && item->Level() != level;
    if (!isDue || isSold || isRaised || !sell(sale)) answer(sale, false);
  };
}
// Like `saleContinuation`, but cancels the sale if the player has closed the screen on which it was started.
CallBack_Void_B continuationIfScreenOpen(const Sale& sale) {
  auto screen = UIManager::instance ? UIManager::instance->GetTopVisiblePanel() : nullptr;
  return [proceed = saleContinuation(sale), screen, wasShown = bool(screen)](bool isDue) {
    bool isClosed = wasShown && !(screen && screen->isActive());
    proceed(isDue && !isClosed);
  };
}
void offerCurrency(const Sale& sale) {
  if (sale.type == ChargeType::ITEM) PayTools::SetShowSpecialUserBuyItem(sale.itemId, PayReason::Buy);
  if (sale.type == ChargeType::UPGRADE) PayTools::SetShowSpecialUserBuyItem(sale.itemId, PayReason::Upgrade_Role);
  auto bought = [sale, proceed = saleContinuation(sale)](bool isBought, int, int num) {
    bool hasCurrency = isBought && num > 0;
    proceed(hasCurrency);
    if (!hasCurrency || announceSale(sale)) return;
    // If the purchase wasn't completed, the player still has the coins or diamonds that they have just paid for. Show a
    // tip that says so, even if another tip or screen has already appeared.
    if (!wasJustSold(sale)) Replies::expectAnnouncement();
    Replies::announceIfNeeded("恭喜获得" + std::to_string(num) + nameOf(sale.price.itemId));
  };
  int amount = sale.topUpAmount > 0 ? sale.topUpAmount : int(sale.price.payNum);
  PaymentManager::instance->StartBuyItem(sale.request, sale.price.itemId, amount, bought);
}

bool sell(const Sale& sale, bool canCostMoney) {
  auto& deal = Deals::of(sale.itemId);
  if (isAlreadyOwned(sale)) return answer(sale, !isUpgrade(sale)), true;
  if (sale.log) sale.log();
  if (spend(sale.price)) return finish(sale, -1, sale.number), true;
  if (deal.isPaying()) return PaymentManager::showPleaseWait(), false;
  bool isPricedInFragments = sale.price.payType == PayType::none && sale.price.canUseFrag;
  if (isPricedInFragments) {
    Replies::give(Reply::Refused, LanguageManager::GetString("碎片不足"));
    return false;
  }
  bool isPricedInMoney = sale.price.payType == PayType::Money && sale.type != ChargeType::NONE;
  if (!PaymentManager::instance || (!isPricedInMoney && !sale.price.isInCurrency())) {
    PaymentManager::showUnavailable();
    return answer(sale, false), true;
  }
  if (!canCostMoney) return Replies::reportAccidentalTap(), false;
  auto& payment = *PaymentManager::instance;
  deal.isAsked = true;
  deal.charge = nullptr;
  if (payment.CheckCanPay() && payment.queueIfBusy(continuationIfScreenOpen(sale))) return true;
  isPricedInMoney ? charge(sale) : offerCurrency(sale);
  if (deal.isAsked) deal.charge = payment.lastCharge();
  return true;
}

}  // namespace

bool PayTools::Sell(const Sale& sale) {
  auto& deal = Deals::of(sale.itemId);
  // After each sale, the player has to pause before another press can cost real money for the same item. They may not
  // have noticed yet that the last payment has succeeded, or that they have run out of coins.
  bool canCostMoney = deal.beforePayment.isOver() && IptvManager::canCostMoney();
  deal.triedAt = Input::now();
  // After an upgrade step, quick taps can buy more of them until something else changes.
  bool isNextStep = sale.type == ChargeType::NONE && deal.changesAtStep == AccidentalTaps::changes();
  bool isQuickStep = isNextStep && !canCostMoney;
  if (!isQuickStep && AccidentalTaps::reject()) return false;
  AccidentalTaps::noteExpectedChange();
  return sell(sale, canCostMoney);
}

void PayTools::notePriceShown(int itemId) {
  auto& deal = Deals::of(itemId);
  deal.triedAt = Input::now();
  deal.beforePayment.start();
}

// ---- Items and upgrades --------------------------------------------------------------------------
static Sale makeSale(int itemId, int priceId, int num, const CallBack_Void_B& callback) {
  PayPrice price = PayTools::GetPrice(priceId);
  return {.itemId = itemId, .number = num, .price = price, .topUpAmount = price.lessBuyNum, .onResult = callback};
}
bool PayTools::BuyItem(int itemId, int priceId, int num, PayPos pos, const CallBack_Void_B& callback) {
  Sale sale = makeSale(itemId, priceId, num, callback);
  sale.successTip = [=] { return "恭喜获得" + nameOf(itemId); };
  sale.log = [=] { LogSender::SaveIntentPayInfo(PayReason::Buy, itemId, num, -1, pos); };
  return Sell(sale);
}
void PayTools::Buy(int itemId, int priceId, int num, const CallBack_Void_B& callback) {
  if (!Sell(makeSale(itemId, priceId, num, callback))) callback(false);
}

static void sellUpgrade(ChargeType type, int itemId, int level, PayPrice price, int topUpAmount, int loggedLevel,
                        PayPos pos, const CallBack_Void_B& callback) {
  // Fragments are meant for buying the item itself. They pay for upgrades only if there is no other price.
  if (price.payType != PayType::none) price.canUseFrag = false;
  PayTools::Sell({
      .type = type,
      .itemId = itemId,
      .number = level,
      .price = price,
      .topUpAmount = topUpAmount,
      .log = [=] { LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, itemId, loggedLevel, -1, pos); },
      .onResult =
          [callback](bool isSold) {
            if (isSold && callback) callback(true);
          },
  });
}
void PayTools::UpgradeItem(int itemId, int priceId, int level, PayPos pos, const CallBack_Void_B& callback) {
  PayPrice price = IsPresent(itemId, level) ? PayPrice::free() : GetPrice(priceId);
  sellUpgrade(ChargeType::UPGRADE, itemId, level, price, 0, level, pos, callback);
}
void PayTools::UpgradeMaxItem(int itemId, int priceId, int level, PayPos pos, const CallBack_Void_B& callback) {
  bool isArmour = itemId >= 1100 && itemId <= 1106;
  sellUpgrade(ChargeType::ONEKEY_UPGRADE, itemId, level, GetPrice(priceId), 0, isArmour ? level + 1 : level, pos,
              callback);
}
void PayTools::UpgradeMaxLevel(int itemId, int maxLevel, int priceId, PayPos pos, const CallBack_Void_B& callback) {
  PayPrice price = GetPrice(priceId);
  sellUpgrade(ChargeType::ONEKEY_UPGRADE, itemId, maxLevel, price, price.lessBuyNum, maxLevel, pos, callback);
}

// ---- Others --------------------------------------------------------------------------------------
void PayTools::AddItems(const std::vector<std::shared_ptr<Item>>& items) {
  std::string tip;
  for (auto& item : items) {
    ItemManager::instance->AddItem(item->itemId, item->Count());
    tip += item->name + "+" + std::to_string(item->Count()) + "\n";
  }
  Replies::give(Reply::Gained, tip);
}
void PayTools::SetShowSpecialUserBuyItem(int itemId, PayReason reason) {
  Is_ShowSpecialUserBuyItem = true;
  SpecialUser_BuyItemID = itemId;
  SpecialUser_PayReason = reason;
}

}  // namespace game
