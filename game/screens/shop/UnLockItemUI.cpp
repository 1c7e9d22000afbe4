#include "game/screens/shop/UnLockItemUI.h"

#include "engine/core/Text.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/common/Screens.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(UnLockItemUI)

void UnLockItemUI::onCreate() {
  instance = this;
  TablesEvent::listen(this, &UnLockItemUI::onTablesChanged);
}
static bool costsRealMoney(const PayPrice& price) {
  return !price.isInCurrency() || ItemManager::instance->GetItem(price.itemId)->Count() < int(price.payNum);
}
void UnLockItemUI::Show(int itemId, CallBack_Void_B onResult, PayPos pos) {
  constexpr int depth = 300;
  bool wasButtonNoticed = IptvManager::canCostMoney();
  auto screen = showScreen<UnLockItemUI>(PanelNames::UnlockItemPanel(), depth);
  if (!screen) return;
  screen->ShowPage(itemId);
  // With `onResult`, the player wanted to do something else, such as to start a level. Pressing OK on a remote control
  // once too often mustn't buy anything then. If the player may have opened this screen by accident, such a press mustn't
  // cost real money.
  bool isRisky = !wasButtonNoticed && costsRealMoney(PayTools::GetPrice(screen->priceId, itemId));
  enum { Confirm, Close };
  screen->defaultButtonIndex = onResult || isRisky ? Close : Confirm;
  screen->selectDefaultButton();
  screen->callback = std::move(onResult);
  screen->paypos = pos;
}
void UnLockItemUI::ShowPage(int itemId) {
  itemID = itemId;
  auto item = ItemManager::instance->GetItem(itemId);
  if (roleAvatar) {
    ImageUtil::SetSprite(roleAvatar, item->spriteName);
    UI_ImageExtension::SetSizeByScale(roleAvatar, 350);
  }
  showPrice();
  roleName->text = translate("购买") + item->name + "?";
}
void UnLockItemUI::showPrice() {
  if (int price = KVUIInterface::instance->GetBuyItemPrice(itemID)) priceId = price;
  auto price = PayTools::GetPrice(priceId, itemID);
  std::string unit =
      price.payType == PayType::Currency ? ItemManager::instance->GetItem(price.itemId)->name : translate("元");
  priceLabel->text = translate("是否花费") + toString(price.payNum) + unit;
}

void UnLockItemUI::OnConfirm() {
  PayTools::BuyItem(itemID, priceId, 1, paypos, whileAlive(this, &UnLockItemUI::BuyResult));
}
void UnLockItemUI::BuyResult(bool isBought) { isBought ? HidePanel() : OnClose(); }
void UnLockItemUI::end(bool isBought) {
  auto onResult = std::exchange(callback, nullptr);
  if (onResult) onResult(isBought);
  hideScreen(this, true);
}

}  // namespace game
