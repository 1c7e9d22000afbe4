#include "game/progression/purchase/PriceItem.h"

#include "engine/core/Text.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/services/payment/PayConfig.h"

namespace game {

REGISTER(PriceItem)

void PriceItem::Refresh(int priceId, std::string text) {
  static const PayConfigItem free;
  const PayConfigItem* found = PayConfigManager::getPayConfig(priceId);
  const PayConfigItem& price = found ? *found : free;
  ItemID currency = price.priceInCoin > 0 ? ItemID::Coin : price.priceInDiamond > 0 ? ItemID::Diamond : ItemID::None;
  icon->object().setActive(currency != ItemID::None);
  if (currency != ItemID::None) {
    icon->sprite = ItemManager::instance->GetItem(currency)->spriteName;
    num->text = std::to_string(price.priceInCoin > 0 ? price.priceInCoin : price.priceInDiamond);
  } else if (price.priceInMoney > 0) {
    num->text = writeText(price.priceInMoney) + LanguageManager::GetString("元") + text;
  } else {
    num->text = LanguageManager::GetString("免费");
  }

  if (!fragObj) return;
  fragObj->setActive(price.priceInFragment > 0);
  if (price.priceInFragment <= 0) return;
  auto fragment = ItemManager::instance->GetItem(price.buyInFragmentId);
  fragIcon->sprite = fragment->spriteName;
  fragNumText->text = std::to_string(fragment->Count()) + "/" + std::to_string(price.priceInFragment);
}

}  // namespace game
