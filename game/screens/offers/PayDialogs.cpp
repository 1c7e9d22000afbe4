#include "game/screens/offers/PayDialogs.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/MonthGiftMgr.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(AskingDialog)
REGISTER(DialogUISpecial)
REGISTER(DialogUI_MonthGift)
REGISTER(PayConfirmDialog)

// ---- Questions with a buy button -----------------------------------------------------------------
void AskingDialog::ask(const std::string& title, const std::string& text, CallBack_Void_B onAnswer) {
  textTitle->text = title;
  textDescribe->text = text;
  if (onAnswer) m_CallBack = std::move(onAnswer);
  is_Buy = false;
}
void AskingDialog::OnClickBuyBtn() {
  if (AccidentalTaps::reject()) return;
  LogSender::Press("特殊用户二次确认界面", "确定按钮");
  is_Buy = true;
  OnClose();
}
void AskingDialog::OnClickCancelBtn() {
  is_Buy = false;
  OnClose();
}
void AskingDialog::OnClose() {
  hidePanel(panelName);
  if (auto answer = std::exchange(m_CallBack, nullptr)) answer(is_Buy);
}

DialogUISpecial::DialogUISpecial() { panelName = PanelNames::DialogUISpecial(); }
void DialogUISpecial::Show(const std::string& title, const std::string& text, CallBack_Void_B onAnswer) {
  if (auto dialog = showScreen<DialogUISpecial>(PanelNames::DialogUISpecial(), priorityAbove(1000)))
    dialog->ask(title, text, std::move(onAnswer));
}

DialogUI_MonthGift::DialogUI_MonthGift() { panelName = PanelNames::DialogUI_MonthGift(); }
void DialogUI_MonthGift::Show(const std::string& title, const std::string& text, CallBack_Void_B onAnswer) {
  auto dialog = showScreen<DialogUI_MonthGift>(PanelNames::DialogUI_MonthGift(), priorityAbove(1000));
  if (!dialog) return;
  dialog->ask(title, text, std::move(onAnswer));
  if (MonthGiftMgr::instance)
    dialog->textInfoButton->text = MonthGiftMgr::instance->cur_GiftDesc().m_MonthGiftInfoButton;
}
void DialogUI_MonthGift::OnClickInfoButton() {
  if (MonthGiftMgr::instance) MonthGiftMgr::instance->OnClickInfoButton();
}

// ---- Confirming a payment ------------------------------------------------------------------------
void PayConfirmDialog::Show(int itemId, const std::string& message, int nums, CallBack_Void_B onAnswer) {
  if (auto dialog = showScreen<PayConfirmDialog>(PanelNames::PayConfirmDialog(), priorityAbove(1500)))
    dialog->ShowPage(itemId, message, nums, std::move(onAnswer));
}
void PayConfirmDialog::ShowPage(int item, const std::string& message, int count, CallBack_Void_B onAnswer) {
  itemId = item;
  nums = count;
  callback = std::move(onAnswer);
  labMessage->text = message;
  if (spLogo) spLogo->object().setActive(itemId > 0);
}
void PayConfirmDialog::OnConfirm() {
  if (!AccidentalTaps::reject()) close(true);
}
void PayConfirmDialog::Refresh() {
  if (spLogo) spLogo->sprite = ItemManager::instance->GetItem(itemId)->spriteName;
  bool isDiamond = itemId == int(ItemID::Diamond);
  labMessage->text = isDiamond ? "钻石不足，是否立即购买?" : "金币不足，是否立即购买?";
}
void PayConfirmDialog::close(bool isConfirmed) {
  playClickSound();
  hidePanel(PanelNames::PayConfirmDialog());
  if (auto answer = std::exchange(callback, nullptr)) answer(isConfirmed);
}

}  // namespace game
