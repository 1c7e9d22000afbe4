#include "game/progression/purchase/PriceItem.h"

#include "engine/core/Text.h"
#include "engine/interface/Label.h"
#include "engine/picture/Font.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/ServerData.h"
#include "game/ui/framework/ImageUtil.h"

namespace game {

REGISTER(PriceItem)
REGISTER(PriceItemScaleManager)
REGISTER(ButtonText)

// ---- A price -------------------------------------------------------------------------------------
void PriceItem::onCreate() { TablesEvent::listen(this, &PriceItem::onTablesChanged); }
void PriceItem::onEnable() {
  InventoryView::onEnable();
  updatePrice();
}
void PriceItem::onInventoryChange(int) {
  if (fragObj && fragObj->isActive()) updatePrice();  // it shows how many fragments the player has
}
void PriceItem::Refresh(std::function<PayPrice()> price, const std::string& text) {
  price_ = std::move(price), priceSuffix_ = text, shouldShowOwned_ = false;
  updatePrice();
}
void PriceItem::Refresh(int priceId, std::string text) {
  Refresh([=] { return priceId; }, 0, text);
}
void PriceItem::Refresh(std::function<int()> priceId, int itemId, const std::string& text) {
  Refresh(std::move(priceId), itemId, text, ChargeType::ITEM);
}
void PriceItem::Refresh(std::function<int()> priceId, int itemId, const std::string& text, ChargeType type) {
  price_ = [=] {
    int id = priceId();  // 0 if there is nothing left to buy, for example at the highest level
    return id ? PayTools::GetPrice(id, itemId, type) : PayPrice();
  };
  priceSuffix_ = text, shouldShowOwned_ = true;
  updatePrice();
}
void PriceItem::updatePrice() {
  if (!price_) return;
  PayPrice price = price_();
  show(price);
  showFragments(price);
}
void PriceItem::show(const PayPrice& price) {
  icon->object().setActive(price.isInCurrency());
  if (price.isInCurrency()) ImageUtil::SetSprite(icon, ItemManager::instance->GetItem(price.itemId)->spriteName);
  if (auto scales = PriceItemScaleManager::instance)
    SetScale(price.payType == PayType::Money ? scales->m_PriceItemMoneyScale : scales->m_PriceItemScale);

  numString = price.isInCurrency() ? std::to_string(int(price.payNum)) : toString(price.payNum);
  if (price.payType == PayType::Money) numString += LanguageManager::GetString("元") + priceSuffix_;
  if (price.payType == PayType::none) numString = price.canUseFrag ? "" : LanguageManager::GetString("免费");
  if (!price.isValid()) numString = "--";
  CopyToNumText();
}
void PriceItem::showFragments(const PayPrice& price) {
  if (!fragObj) return;
  fragObj->setActive(price.canUseFrag);
  if (!price.canUseFrag) return;
  auto fragments = ItemManager::instance->GetItem(price.fragId);
  ImageUtil::SetSprite(fragIcon, fragments->spriteName);
  std::string needed = std::to_string(price.fragCount);
  fragNumText->text = shouldShowOwned_ ? std::to_string(fragments->Count()) + "/" + needed : needed;
}
void PriceItem::SetScale(float scale) { object().setLocalScale({scale, scale, scale}); }

void PriceItem::CopyToNumText() {
  if (NumTexts.empty()) {
    if (num) num->text = numString;
    return;
  }
  std::string_view rest = numString;
  for (auto& label : NumTexts) {
    std::string_view before = rest;
    if (!rest.empty()) nextCodePoint(rest);
    label->text = before.substr(0, before.size() - rest.size());
  }
}

// ---- Captions ------------------------------------------------------------------------------------
void ButtonText::Init() {
  auto services = PravikManager::Instance();
  if (services && services->pravikSDK && services->pravikSDK->IsCU()) {
    OneKeyUpgradeRole = "购买人物一键满级";
    OneKeyUpgradeEquipMent = "购买武器一键满级";
    OneKeyUpgradeWeapon = "购买一键进化武器";
    PushUpgrade = "购买升级";
  }
  if (ServerData::GetIntParam("buttonPayConfig", 0) == 1) buyButtonText = "确  认";
}

}  // namespace game
