#include "game/screens/shop/GiftPack.h"

#include "engine/interface/Label.h"
#include "game/common/config/TablesEvent.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/MonthGiftMgr.h"
#include "game/services/centre/ServerData.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(GiftPackPanel)
REGISTER(MonthGiftPackPanel)

// ---- Packs ---------------------------------------------------------------------------------------
bool GiftPack::buy(CallBack_Void_B onResult) const {
  if (isSoldOut && isSoldOut()) return refuse(soldOutText), false;
  if (page) LogSender::Press(page, button);
  return PayTools::Sell({
      .type = ChargeType::MULTIPLE,
      .itemId = itemId,
      .tag = tag,
      .price = PayPrice::money(),
      .log = [pack = *this] { LogSender::SaveIntentPayInfo(PayReason::Buy, pack.itemId, -1, -1, pack.pos); },
      .grant =
          [pack = *this] {
            pack.give();
            pack.showText(pack.successText);
          },
      .onResult = std::move(onResult),
  });
}

std::string updatePackButton(const Ref<PriceItem>& price) {
  enum { ToBuy, ToTake, ToTakeWithoutPrice };
  int wording = ServerData::GetIntParam("packagePayConfig", ToBuy);
  setVisible(price, wording != ToTakeWithoutPrice);
  return wording == ToTake || wording == ToTakeWithoutPrice ? "立即领取" : "立即购买";
}

// ---- Screens -------------------------------------------------------------------------------------
void GiftPackPanel::initPage() {
  if (pack && pack->sound && MusicManager::instance) ((*MusicManager::instance).*pack->sound)();
  showPrice(pack ? pack->itemId : 0);
  greyWhile(BuyPrice, pack ? pack->isSoldOut : nullptr);
}
void GiftPackPanel::showPrice(int itemId) {
  BuyPrice->Refresh([id = priceId] { return id; }, itemId, "");
}
bool GiftPackPanel::buy(const GiftPack& offered) { return offered.buy(whileAlive(this, &GiftPackPanel::BuyResult)); }
void GiftPackPanel::BuyResult(bool isBought) {
  if (!isBought) return;
  reportFinalResult(true);
  OnClose();
}
void GiftPackPanel::reportResult(bool isBought) {
  if (isBought) hideScreen(this, true);
  if (auto callback = buyCallback) callback(isBought);
}
void GiftPackPanel::reportFinalResult(bool isBought) {
  if (auto callback = std::exchange(buyCallback, nullptr)) callback(isBought);
}
void GiftPackPanel::OnClose() { hideScreen(this, true); }

// ---- Screens that may offer the monthly gift -----------------------------------------------------
void MonthGiftPackPanel::initPage() {
  GiftPackPanel::initPage();
  TablesEvent::listen(this, &MonthGiftPackPanel::onTablesChanged);
  showSubscription();
}
void MonthGiftPackPanel::onTablesChanged(Ref<Object>, const GameEvent&) {
  showPrice(pack->itemId);
  showSubscription();
}
void MonthGiftPackPanel::showSubscription() {
  auto payment = PaymentManager::instance;
  auto charge =
      payment && !DataController::IsIos ? payment->getChargeConfig(ChargeType::ITEM, pack->itemId, 1) : nullptr;
  chargeId = charge ? charge->chargeId : 0;
  Is_NeedShowMonthGiftUI = charge && payment->IsNeedShowMonthGiftUI(charge->money);
  for (auto& part : m_MonthGiftShowList) setVisible(part, Is_NeedShowMonthGiftUI);
  for (auto& part : m_NormalShowList) setVisible(part, !Is_NeedShowMonthGiftUI);
  textBuyBtn->text = Is_NeedShowMonthGiftUI && !DataController::UseValidateUI(false) ? "立即订购" : "立即购买";
  if (!Is_NeedShowMonthGiftUI) return;
  if (auto& monthGift = MonthGiftMgr::instance) {
    textMonthGiftDesc->text = monthGift->cur_GiftDesc().fillIn(m_MonthGiftDesc);
    textInfoButton->text = monthGift->cur_GiftDesc().m_MonthGiftInfoButton;
    BuyPrice->Refresh(&MonthGiftMgr::price, "/月");  // the player pays for the monthly gift, not for the pack
  }
}
void MonthGiftPackPanel::OnClickInfoButton() {
  if (MonthGiftMgr::instance) MonthGiftMgr::instance->OnClickInfoButton();
}

}  // namespace game
