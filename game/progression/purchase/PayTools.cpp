#include "game/progression/purchase/PayTools.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/services/payment/PayConfig.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

PayPrice PayTools::GetPrice(int priceId) {
  const PayConfigItem* config = PayConfigManager::getPayConfig(priceId);
  if (!config) return {};
  PayPrice price;
  auto in = [&](ItemID currency, int amount) {
    price.payType = PayType::Currency;
    price.itemId = int(currency);
    price.payNum = float(amount);
    price.lessBuyNum = config->priceInLess;
  };
  if (config->priceInCoin > 0) {
    in(ItemID::Coin, config->priceInCoin);
  } else if (config->priceInDiamond > 0) {
    in(ItemID::Diamond, config->priceInDiamond);
  } else if (config->priceInMoney > 0) {
    price.payType = PayType::Money;
    price.payNum = config->priceInMoney;
  }
  price.canUseFrag = config->priceInFragment > 0;
  price.fragId = config->buyInFragmentId;
  price.fragCount = config->priceInFragment;
  return price;
}

void PayTools::BuyItem(int itemId, int priceId, int num, PayPos pos, const CallBack_Void_B& callback) {
  LogSender::SaveIntentPayInfo(PayReason::Buy, itemId, num, -1, pos);
  PayPrice price = GetPrice(priceId);
  auto buy = [](int id, int count, const CallBack_Void_B& answer) {
    PaymentManager::instance->StartBuyItem(PayCodes::None, id, count, [=](bool isBought, int, int) {
      if (answer) answer(isBought);
    });
  };
  if (price.payType == PayType::Money) return buy(itemId, num, callback);
  if (price.payType == PayType::none) return callback ? callback(false) : void();
  if (ItemManager::instance->UseItem(price.itemId, int(price.payNum))) {
    ItemManager::instance->AddItem(itemId, num);
    return callback ? callback(true) : void();
  }
  if (price.lessBuyNum <= 0) return callback ? callback(false) : void();
  buy(price.itemId, price.lessBuyNum, [=](bool isBought) {
    if (isBought) return BuyItem(itemId, priceId, num, pos, callback);
    if (callback) callback(false);
  });
}

namespace {

void raise(int itemId, int priceId, int level, const CallBack_Void_B& callback) {
  PayPrice price = PayTools::GetPrice(priceId);
  if (price.payType != PayType::Currency || !ItemManager::instance->UseItem(price.itemId, int(price.payNum))) return;
  ItemManager::instance->UpgradeItemTo(itemId, level);
  if (callback) callback(true);
}

}  // namespace

void PayTools::UpgradeItem(int itemId, int priceId, int level, PayPos, const CallBack_Void_B& callback) {
  raise(itemId, priceId, level, callback);
}
void PayTools::UpgradeMaxItem(int itemId, int priceId, int level, PayPos, const CallBack_Void_B& callback) {
  raise(itemId, priceId, level, callback);
}
void PayTools::UpgradeMaxLevel(int itemId, int maxLevel, int priceId, PayPos, const CallBack_Void_B& callback) {
  raise(itemId, priceId, maxLevel, callback);
}

}  // namespace game
