#include "game/screens/offers/PaymentAdapters.h"

#include "engine/core/Component.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/PayDialogs.h"
#include "game/screens/shop/StoreUI.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/ServerData.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/NoticeUI.h"

namespace game {

template <class Adapter, class Listener> static auto adapter(void (PaymentManager::*add)(std::shared_ptr<Listener>)) {
  return [=] {
    if (auto payment = PaymentManager::instance) ((*payment).*add)(std::make_shared<Adapter>());
  };
}
static StartUp confirm(StartStep::OnPaymentCallBack, adapter<OnPaymentCallBackImpl>(&PaymentManager::RegisterCallBack));
static StartUp cost(StartStep::OnCostCurrencyListener,
                    adapter<OnCostCurrencyListenerImpl>(&PaymentManager::RegisterCostCurrencyCallback));
static StartUp begin(StartStep::OnStartPayListener,
                     adapter<OnStartPayListenerImp>(&PaymentManager::SetPaymentListener));

static bool needsConfirmation() { return ServerData::GetIntParam("isShowCostConfirm", 1) != 0; }

// ---- Confirming a payment ------------------------------------------------------------------------
static CallBack_Void_B callbackFor(OnConfirmPaymentListener& listener) {
  auto component = dynamic_cast<Component*>(&listener);  // null if the listener isn't a component
  return [&listener, isComponent = component != nullptr, alive = Ref(component)](bool isConfirmed) {
    if (isComponent && !alive) return;
    isConfirmed ? listener.OnConfirm() : listener.OnCancel();
  };
}
void OnPaymentCallBackImpl::ShowConfirm(int requestCode, int, OnConfirmPaymentListener& listener,
                                        const std::string& msg) {
  auto payment = PaymentManager::instance;
  bool isKnown = payment && payment->getNearChargeItemContent() && payment->getNearChargeItem();
  if (requestCode == PayCodes::PAY_SHOP || !isKnown || !needsConfirmation()) return listener.OnConfirm();
  PayConfirmDialog::Show(0, msg, 0, callbackFor(listener));
}

// ---- Missing currency ----------------------------------------------------------------------------
static bool isUnicomChannel() {
  auto centre = PravikManager::Instance();
  return centre && centre->pravikSDK && centre->pravikSDK->IsCU();
}
void OnCostCurrencyListenerImpl::OnCost(int reqCode, ItemID itemId, int, const std::string& message,
                                        CallBack_Void_B onResult) {
  if (reqCode == PayCodes::PAY_SHOP || !needsConfirmation()) return onResult ? onResult(true) : void();
  if (isUnicomChannel()) return StoreUI::Show(100);  // the player can buy the currency in the store
  std::string shown = message;
  if (shown.empty()) shown = itemId == ItemID::Coin ? "金币不足，是否立即购买?" : "钻石不足，是否立即购买?";
  bool isIos = DataController::IsIos;
  auto answered = [=](bool isConfirmed) {
    if (isIos && isConfirmed) {
      playClickSound();
      return StoreUI::Show(1000);
    }
    if (onResult) onResult(isConfirmed);
  };
  NoticeUI::Show(shown, LanguageManager::GetString(isIos ? "前往商城" : "购买"), answered, nullptr, true,
                 priorityAbove(2500), int(itemId));
}

// ---- Special users -------------------------------------------------------------------------------
bool OnStartPayListenerImp::OnShowGift(int chargeId, const std::string& title, const std::string&,
                                       CallBack_Void_B isContinue) {
  auto charge = PaymentManager::instance->getChargeItem(chargeId);
  if (!charge) return false;
  std::string price = DataController::GetChinesePrice(charge->money);
  std::string text = translate("为了保卫宇宙和平，增强Vort战士的实力消耗") + price;
  if (PayTools::Is_ShowSpecialUserBuyItem) {
    bool isUpgrade = PayTools::SpecialUser_PayReason == PayReason::Upgrade_Role;
    text += "补充" + charge->desc + (isUpgrade ? "升级" : "购买") +
            ItemManager::instance->GetItem(PayTools::SpecialUser_BuyItemID)->name + translate(",前来助战！");
  } else {
    text += "购买" + charge->desc + translate(",等你来战！");
  }
  DialogUISpecial::Show(title, text, std::move(isContinue));
  PayTools::InitShowSpecialUserBuyItem();
  return true;
}

}  // namespace game
