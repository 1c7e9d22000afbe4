#include "game/screens/offers/MonthGiftMgr.h"

#include "engine/core/Text.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/Consent.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/MonthGiftScreens.h"
#include "game/screens/offers/PayDialogs.h"
#include "game/screens/shop/GiftPack.h"
#include "game/services/centre/ServerData.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/framework/NoticeUI.h"

namespace game {

REGISTER(MonthGiftDescribe)
REGISTER(MonthGiftMgr)

static StartUp start(StartStep::MonthGiftMgr, [] {
  Consent::whenGiven([] {  // reading the carrier from the SIM card requires the player's consent
    if (MonthGiftMgr::instance) MonthGiftMgr::instance->Initialize();
  });
});

static constexpr int chinaUnicomGift = 1023, chinaMobileGift = 1022;

void MonthGiftMgr::onCreate() {
  instance = this;
  TablesEvent::listen(this, &MonthGiftMgr::onTablesChanged);
}
void MonthGiftMgr::onTablesChanged(Ref<Object>, const GameEvent&) {
  auto gift = m_MonthGift ? GiftManager::instance->GetGiftAttrBuyItemID(m_MonthGift->itemID) : nullptr;
  if (gift) m_MonthGift = *gift;
}
void MonthGiftMgr::Initialize() {
  auto carrier = MonthGiftManager::MonthGiftType();
  bool hasGift = carrier == MonthGiftTypeEnum::联通 || carrier == MonthGiftTypeEnum::移动;
  if (int item = carrier == MonthGiftTypeEnum::联通 ? chinaUnicomGift : chinaMobileGift;
      hasGift && GiftManager::instance) {
    auto gift = GiftManager::instance->GetGiftAttrBuyItemID(item);
    auto charge = gift ? PaymentManager::instance->getChargeConfig(ChargeType::ITEM, item, 1) : nullptr;
    if (gift) m_MonthGift = *gift;
    if (charge)
      MonthGiftManager::SetMonthGiftChargeId(carrier, charge->chargeId);
    else if (gift)
      VelkarLog::Error("wrong", "no charge found for the monthly gift, item", item);
  }
  MonthGiftManager::Initialize(
      [self = Ref(this)](bool isSuccess, bool isBought) {
        if (self) self->reward(isSuccess, isBought);
      },
      [self = Ref(this)](const MonthGiftCallbackParam& param) {
        self ? self->offer(param) : param.doNotShowMonthUICallback();
      });
  // Asks a player who didn't buy the monthly gift whether they still want the original product. The question is skipped
  // for coins and diamonds from the store, because the monthly gift isn't offered instead of them.
  MonthGiftManager::Register_CancelMontyCharge_ConfirmOriCharge_Callback([](const MonthGiftCallOriChargeParam& param) {
    if (param.reqCode == PayCodes::PAY_SHOP) return param.OnPlayerCallback(true);
    // The payment for the monthly gift may fail late. By then, the player may be in a run, which a dialog would hide.
    if (isRunActive()) return param.OnPlayerCallback(false);
    std::string question = "是否花费" + toString(param.oriCInfo.money) + "元购买" + param.oriCInfo.desc + "？";
    NoticeUI::Show(question, "购买", param.OnPlayerCallback, nullptr, false, priorityAbove(10));
    if (NoticeUI::instance) NoticeUI::instance->selectCloseButton();
  });
  // If an order for the monthly gift was granted before `SetMonthGiftChargeId` was called, the gift was added to the
  // inventory as an item. Activate it now.
  if (hasGift && m_MonthGift && ItemManager::instance->UseItem(m_MonthGift->itemID, 1)) MonthGiftManager::Subscribe();
}

// ---- Description, price and goods ----------------------------------------------------------------
static void put(std::string& text, std::string_view mark, const std::string& value) {
  for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += value.size()) text.replace(at, mark.size(), value);
}
std::string MonthGiftDescribe::fillIn(std::string text) const {
  put(text, "{1}", m_MonthGiftPrice);
  put(text, "{0}", m_MonthGiftName);
  return text;
}
static std::string listed(const ItemList& things) {
  std::string text;
  for (auto& thing : things) text += (text.empty() ? "" : "和") + std::to_string(thing->Count()) + thing->name;
  return text;
}
std::string MonthGiftMgr::fillIn(std::string text) const {
  put(text, "{2}", listed(goods(true)));
  put(text, "{3}", listed(goods(false)));
  return cur_GiftDesc().fillIn(std::move(text));
}
MonthGiftDescribe MonthGiftMgr::cur_GiftDesc() const {
  auto carrier = MonthGiftManager::MonthGiftType();
  if (carrier != MonthGiftTypeEnum::联通 && carrier != MonthGiftTypeEnum::移动) return {};
  MonthGiftDescribe gift = carrier == MonthGiftTypeEnum::联通 ? m_CUDesc : m_CMDesc;
  if (PayPrice asked = price(); asked.isValid()) gift.m_MonthGiftPrice = toString(asked.payNum);
  return gift;
}
PayPrice MonthGiftMgr::price() {
  int chargeId = MonthGiftManager::GetMonthGiftChargeId(MonthGiftManager::MonthGiftType(), -1);
  auto charge = PaymentManager::instance->getChargeItem(chargeId);
  return charge ? PayPrice::money(charge->money) : PayPrice();
}
ItemList MonthGiftMgr::goods(bool isFirstBuy) const {
  if (!m_MonthGift) return {};
  return ConfigAnalyse::ChangeStringToItems(isFirstBuy ? m_MonthGift->GiftFirstBuy : m_MonthGift->GiftContent);
}
void MonthGiftMgr::OnClickInfoButton() {
  auto carrier = MonthGiftManager::MonthGiftType();
  if (carrier == MonthGiftTypeEnum::联通) GiftCUPayMonthlyInfoUI::Show();
  if (carrier == MonthGiftTypeEnum::移动) GiftCMPayMonthlyInfoUI::Show();
}

// ---- Offers --------------------------------------------------------------------------------------
bool MonthGiftMgr::IsNeedShowMonthGiftUI(int chargeId) const {
  auto charge = PaymentManager::instance->getChargeItem(chargeId);
  return charge && PaymentManager::instance->IsNeedShowMonthGiftUI(charge->money);
}
bool MonthGiftMgr::IsShowMonthGiftBtn() const {
  int chargeId = MonthGiftManager::GetMonthGiftChargeId(MonthGiftTypeEnum::联通, -1);
  bool isOpen = ServerData::GetBoolParam("IsShowCMMonthlyGift", false);
  Log::e("GiftChargeId = " + std::to_string(chargeId) + " ---type =" + toString(MonthGiftManager::MonthGiftType()) +
         "---IsShowCMMonthlyGift =" + (isOpen ? "True" : "False"));
  return MonthGiftManager::GetHasMonthGift();
}

// Offers the monthly gift instead of the product that the player is buying. No dialog is opened if the screen of a gift
// pack already offers the monthly gift.
void MonthGiftMgr::offer(const MonthGiftCallbackParam& param) const {
  Log::e("在管理类的:" + param.title + " id:" + std::to_string(param.chargeId) +
         "charDesc: " + std::to_string(param.reqCode));
  if (param.reqCode == PayCodes::PAY_SHOP) return param.OnPlayerCallback(false);
  if (param.isGiftCharge && MonthGiftPackPanel::isMonthlyGiftOfferedFor(param.chargeId))
    return param.OnPlayerCallback(true);
  if (!IsNeedShowMonthGiftUI(param.chargeId)) return param.doNotShowMonthUICallback();
  auto gift = cur_GiftDesc();
  std::string text;
  if (!gift.m_MonthGiftName.empty())
    text = gift.fillIn("购买{0}即可获赠") + param.title + "，\n" +
           gift.fillIn(translate("费用{1}元每月，每天可领取大量道具奖励，点击确认立即购买"));
  DialogUI_MonthGift::Show("订购" + gift.m_MonthGiftName, text, param.OnPlayerCallback);
}

// ---- Granting the goods --------------------------------------------------------------------------
void MonthGiftMgr::reward(bool isSuccess, bool isBought) const {
  Log::e(std::string("__resuslt ") + (isSuccess ? "True" : "False") + "__isBuy " + (isBought ? "True" : "False"));
  if (isSuccess)
    m_MonthGift ? GetReward(isBought) : VelkarLog::Error("wrong !!!");
  else if (isBought)
    refuse("礼包获取失败！", showTipVerbatim);
}
void MonthGiftMgr::GetReward(bool isFirstBuy) const {
  auto things = goods(isFirstBuy);
  if (things.empty()) return;
  std::string tip = "恭喜获得：";
  for (auto& thing : things) {
    ItemManager::instance->AddItem(thing->itemId, thing->Count());
    tip += "\n" + thing->name + "x" + std::to_string(thing->Count());
  }
  congratulate(tip, showTipVerbatim);
}

}  // namespace game
