#include "game/progression/purchase/PayTools.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/text/LanguageManager.h"
#include "game/services/payment/PayConfig.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(PayPrice)
REGISTER(PayTools)

// ---- Prices --------------------------------------------------------------------------------------
PayPrice::PayPrice(const Item& count)
    : payType(PayType::Currency), itemId(count.itemId), payNum(float(count.Count())), lessBuyNum(count.Count()) {}
PayPrice PayPrice::free() {
  PayPrice price;
  price.payNum = 0;
  return price;
}

PayPrice PayTools::GetPrice(int priceId) {
  PayPrice price;
  const PayConfigItem* config = PayConfigManager::getPayConfig(priceId);
  if (!config) {
    VelkarLog::Error("there is no price " + std::to_string(priceId));
    return price;
  }
  price.canUseFrag = config->priceInFragment > 0;
  if (price.canUseFrag) price.fragId = config->buyInFragmentId, price.fragCount = config->priceInFragment;
  if (config->priceInCoin > 0 || config->priceInDiamond > 0) {
    price.payType = PayType::Currency;
    price.itemId = int(config->priceInCoin > 0 ? ItemID::Coin : ItemID::Diamond);
    price.payNum = float(config->priceInCoin > 0 ? config->priceInCoin : config->priceInDiamond);
    price.lessBuyNum = config->priceInLess;
  } else {
    price.payNum = std::max(config->priceInMoney, 0.f);
    if (price.payNum > 0) price.payType = PayType::Money;
  }
  return price;
}

// ---- Paying --------------------------------------------------------------------------------------
static bool spendFragments(const PayPrice& price) {
  return price.canUseFrag && ItemManager::instance->UseItem(price.fragId, price.fragCount);
}
bool PayTools::Spend(const PayPrice& price) {
  if (price.payType == PayType::none) return price.canUseFrag ? spendFragments(price) : price.isKnown();
  return price.isInCurrency() && ItemManager::instance->UseItem(price.itemId, int(price.payNum));
}

// Offers `amount` of the currency for money. False, and there is no answer, when fragments alone would pay.
static bool buyMissing(const PayPrice& price, int amount, const CallBack_Void_B& answer) {
  if (price.payType == PayType::none && price.canUseFrag) {
    if (UIManager::instance) UIManager::instance->showAlertTip(LanguageManager::GetString("碎片不足"));
    return false;
  }
  if (!price.isInCurrency() || !PaymentManager::instance) return answer(false), true;
  if (amount <= 0) amount = int(price.payNum) - ItemManager::instance->GetItem(price.itemId)->Count();
  PaymentManager::instance->StartBuyItem(PayCodes::None, price.itemId, amount,
                                         [answer](bool isBought, int, int num) { answer(isBought && num > 0); });
  return true;
}

bool PayTools::SpendOrOffer(const PayPrice& price, const CallBack_Void& tryAgain, int amount) {
  if (Spend(price)) return true;
  buyMissing(price, amount > 0 ? amount : int(price.payNum), [=](bool isBought) {
    if (isBought) tryAgain();
  });
  return false;
}

static void tell(const CallBack_Void_B& callback, bool result, int chargeId, int num) {
  Log::d(std::string("result is ") + (result ? "True" : "False") + "  cid is " + std::to_string(chargeId) +
         "  num is " + std::to_string(num));
  if (callback) callback(result);
}

// ---- Buying --------------------------------------------------------------------------------------
static bool buy(int itemId, int priceId, int num, const CallBack_Void_B& callback, const CallBack_Void& tryAgain) {
  PayPrice price = PayTools::GetPrice(priceId);
  if (spendFragments(price) || PayTools::Spend(price)) {
    ItemManager::instance->AddItem(itemId, num);
    tell(callback, true, -1, num);
    return true;
  }
  if (price.payType == PayType::Money) {  // the payment brings the item
    PaymentManager::instance->StartBuyItem(
        PayCodes::None, itemId, num,
        [callback](bool isBought, int chargeId, int count) { tell(callback, isBought, chargeId, count); });
    return true;
  }
  if (price.isInCurrency()) PayTools::SetShowSpecialUserBuyItem(itemId, PayReason::Buy);
  return buyMissing(price, price.lessBuyNum,
                    [=](bool isBought) { isBought ? tryAgain() : tell(callback, false, -1, num); });
}
void PayTools::BuyItem(int itemId, int priceId, int num, PayPos pos, const CallBack_Void_B& callback) {
  LogSender::SaveIntentPayInfo(PayReason::Buy, itemId, num, -1, pos);
  buy(itemId, priceId, num, callback, [=] { BuyItem(itemId, priceId, num, pos, callback); });
}
void PayTools::Buy(int itemId, int priceId, int num, const CallBack_Void_B& callback) {
  if (!buy(itemId, priceId, num, callback, [=] { Buy(itemId, priceId, num, callback); })) callback(false);
}

// ---- Raising -------------------------------------------------------------------------------------
namespace {

struct Upgrade {
  int itemId, level;
  CallBack_Void_B callback;

  void finish(int chargeId, int num) const {
    auto& items = *ItemManager::instance;
    if (items.GetItem(itemId)->Count() == 0) items.AddItem(itemId, 1);
    items.UpgradeItemTo(itemId, level);
    tell(callback, true, chargeId, num);
  }
  CallBack_Void_BII whenPaid() const {
    return [self = *this](bool isPaid, int chargeId, int num) {
      if (isPaid) self.finish(chargeId, num);
    };
  }
  // Tries again with the currency that was missing, unless a second press has raised the item meanwhile.
  CallBack_Void_B whenBought(const CallBack_Void& tryAgain) const {
    auto item = ItemManager::instance->GetItem(itemId);
    return [=, level = item->Level()](bool isBought) {
      if (isBought && item->Level() == level) tryAgain();
    };
  }
};

void raiseAtOnce(const Upgrade& upgrade, const PayPrice& price, int missing, const CallBack_Void& tryAgain) {
  if (price.payType == PayType::Money)
    PaymentManager::instance->StartOneUpgrade(PayCodes::None, upgrade.itemId, upgrade.whenPaid());
  else if (PayTools::Spend(price))
    upgrade.finish(-1, upgrade.level);
  else
    buyMissing(price, missing, upgrade.whenBought(tryAgain));
}

}  // namespace

void PayTools::UpgradeItem(int itemId, int priceId, int level, PayPos pos, const CallBack_Void_B& callback) {
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, itemId, level, -1, pos);
  Upgrade upgrade{itemId, level, callback};
  if (IsPresent(itemId, level)) return upgrade.finish(-1, level);
  PayPrice price = GetPrice(priceId);
  if (price.payType == PayType::Money) {
    PaymentManager::instance->StartUpgrade(PayCodes::None, level, itemId, upgrade.whenPaid());
    return;
  }
  if (Spend(price)) return upgrade.finish(-1, level);
  if (price.isInCurrency()) SetShowSpecialUserBuyItem(itemId, PayReason::Upgrade_Role);
  buyMissing(price, int(price.payNum), upgrade.whenBought([=] { UpgradeItem(itemId, priceId, level, pos, callback); }));
}

void PayTools::UpgradeMaxItem(int itemId, int priceId, int level, PayPos pos, const CallBack_Void_B& callback) {
  bool isArmour = itemId >= 1100 && itemId <= 1106;
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, itemId, isArmour ? level + 1 : level, -1, pos);
  PayPrice price = GetPrice(priceId);
  raiseAtOnce({itemId, level, callback}, price, int(price.payNum),
              [=] { UpgradeMaxItem(itemId, priceId, level, pos, callback); });
}
void PayTools::UpgradeMaxLevel(int itemId, int maxLevel, int priceId, PayPos pos, const CallBack_Void_B& callback) {
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, itemId, maxLevel, -1, pos);
  PayPrice price = GetPrice(priceId);
  raiseAtOnce({itemId, maxLevel, callback}, price, price.lessBuyNum,
              [=] { UpgradeMaxLevel(itemId, maxLevel, priceId, pos, callback); });
}

// ---- Others --------------------------------------------------------------------------------------
void PayTools::AddItems(const std::vector<std::shared_ptr<Item>>& items) {
  std::string tip;
  for (auto& item : items) {
    ItemManager::instance->AddItem(item->itemId, item->Count());
    tip += item->name + "+" + std::to_string(item->Count()) + "\n";
  }
  if (UIManager::instance) UIManager::instance->showAlertTip(tip);
}
void PayTools::SetShowSpecialUserBuyItem(int itemId, PayReason reason) {
  Is_ShowSpecialUserBuyItem = true;
  SpecialUser_BuyItemID = itemId;
  SpecialUser_PayReason = reason;
}

}  // namespace game
