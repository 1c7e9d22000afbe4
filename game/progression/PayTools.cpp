/*
 * Looks up the pay configuration of a price ID and turns it into a single price.
 */
#include "game/progression/PayTools.h"

#include "game/common/gamedata/ItemID.h"
#include "game/progression/PayConfig.h"

namespace game {

PayPrice PayTools::GetPrice(int priceId) {
  const PayConfigItem* price = PayConfigManager::getPayConfig(priceId);
  if (!price) return {};
  auto in = [&](ItemID currency, int amount) {
    return PayPrice{PayType::Currency, int(currency), float(amount), price->priceInLess};
  };
  // The first positive amount wins, so a row with 50 coins and 10 diamonds costs 50 coins.
  if (price->priceInCoin > 0) return in(ItemID::Coin, price->priceInCoin);
  if (price->priceInDiamond > 0) return in(ItemID::Diamond, price->priceInDiamond);
  if (price->priceInMoney > 0) return {PayType::Money, 0, price->priceInMoney};
  return {};
}

}  // namespace game
