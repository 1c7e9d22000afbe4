#include "game/screens/offers/MonthGiftScreens.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/NewDay.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/MonthGiftMgr.h"
#include "game/services/logs/LogSender.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(MonthGiftPanel)
REGISTER(GiftCUPayMonthlyUI)
REGISTER(GiftCMPayMonthlyUI)
REGISTER(MonthGiftWords)
REGISTER(MonthGiftShare)
REGISTER(GiftCUPayMonthlyInfoUI)
REGISTER(GiftCMPayMonthlyInfoUI)

static void showAbove(const std::string& panelName, int step) { showPanel(panelName, priorityAbove(step)); }

void MonthGiftPanel::onEnable() {
  IptvPanel::onEnable();
  onNewDay(this, &MonthGiftPanel::refreshBuyButton);
  TablesEvent::listen(this, &MonthGiftPanel::onTablesChanged);
  greyWhile(objBuyBtn, [] { return MonthGiftManager::MonthGiftStatus() == MonthGiftStatusType::已领取; });
}
void MonthGiftPanel::refreshBuyButton() {
  MonthGiftManager::AddMonthGiftUIText(textBuyBtn);
  MonthGiftManager::AddMonthGiftUIButton(objBuyBtn);
}
void MonthGiftPanel::onDestroy() {
  MonthGiftManager::RemoveMonthGiftUIText(textBuyBtn);
  MonthGiftManager::RemoveMonthGiftUIButton(objBuyBtn);
}
bool MonthGiftPanel::IsCanShow() {
  return MonthGiftManager::GetHasMonthGift() && !MonthGiftManager::GetIsMonthGiftHasBuy();
}
void MonthGiftPanel::OnButtonReceive() {
  if (IsCanShow() && AccidentalTaps::reject()) return;
  LogSender::Press(page, "购买按钮");
  MonthGiftManager::OnBuyMonthGiftButtonClick();
}
void MonthGiftPanel::OnClickInfoButton() { showAbove(infoPanelName, 200); }
void MonthGiftPanel::OnClose() { hidePanel(panelName, true); }

GiftCUPayMonthlyUI::GiftCUPayMonthlyUI() {
  page = "联通包月礼包界面";
  panelName = PanelNames::GiftCUPayMonthlyUI();
  infoPanelName = PanelNames::GiftCUPayMonthlyInfoUI();
}
void GiftCUPayMonthlyUI::Show() { showAbove(PanelNames::GiftCUPayMonthlyUI(), 1000); }
GiftCMPayMonthlyUI::GiftCMPayMonthlyUI() {
  page = "移动包月礼包界面";
  panelName = PanelNames::GiftCMPayMonthlyUI();
  infoPanelName = PanelNames::GiftCMPayMonthlyInfoUI();
}
void GiftCMPayMonthlyUI::Show() { showAbove(PanelNames::GiftCMPayMonthlyUI(), 1000); }

// ---- Price and goods -----------------------------------------------------------------------------
void MonthGiftWords::onCreate() {
  pattern_ = get<Label>()->text;
  TablesEvent::listen(this, &MonthGiftWords::onTablesChanged);
  write();
}
void MonthGiftWords::write() {
  if (auto& gift = MonthGiftMgr::instance) get<Label>()->text = gift->fillIn(pattern_);
}
void MonthGiftShare::onCreate() {
  TablesEvent::listen(this, &MonthGiftShare::onTablesChanged);
  show();
}
void MonthGiftShare::show() {
  auto things = MonthGiftMgr::instance ? MonthGiftMgr::instance->goods(isFirstBuy) : ItemList();
  for (size_t i = 0; i < std::min(icons.size(), counts.size()); ++i) {
    bool hasItem = i < things.size();
    setVisible(icons[i], hasItem);
    setVisible(counts[i], hasItem);
    if (!hasItem) continue;
    ImageUtil::SetSprite(icons[i], things[i]->spriteName);
    counts[i]->text = std::to_string(things[i]->Count());
  }
}

void GiftCUPayMonthlyInfoUI::Show() { showAbove(PanelNames::GiftCUPayMonthlyInfoUI(), 200); }
void GiftCUPayMonthlyInfoUI::OnClose() { hidePanel(PanelNames::GiftCUPayMonthlyInfoUI(), true); }
void GiftCMPayMonthlyInfoUI::Show() { showAbove(PanelNames::GiftCMPayMonthlyInfoUI(), 200); }
void GiftCMPayMonthlyInfoUI::OnClose() { hidePanel(PanelNames::GiftCMPayMonthlyInfoUI(), true); }

}  // namespace game
