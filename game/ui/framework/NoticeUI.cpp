#include "game/ui/framework/NoticeUI.h"

#include "engine/core/Log.h"
#include "engine/interface/Label.h"
#include "game/common/text/LanguageManager.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "game/ui/framework/widgets/PlayerAssetUI.h"
#include "game/ui/framework/widgets/VideoReward.h"

namespace game {

REGISTER(NoticeUI)

// ---- Opening -------------------------------------------------------------------------------------
bool NoticeUI::open(int depth) {
  if (UIManager::instance) UIManager::instance->ShowPanel(PanelNames::NoticeUI(), depth);
  return bool(instance);
}
void NoticeUI::Show(const std::string& message, CallBack_Void_B callback, PriceIdFunction priceId, bool showCurrency,
                    int depth) {
  if (open(depth)) instance->ShowPage(message, std::move(callback), std::move(priceId), showCurrency);
}
void NoticeUI::Show(const std::string& message, const std::string& btnLabel, CallBack_Void_B callback,
                    PriceIdFunction priceId, bool showCurrency, int depth, int itemId) {
  if (open(depth)) instance->ShowPage(message, btnLabel, std::move(callback), std::move(priceId), showCurrency, itemId);
}

void NoticeUI::ShowPage(const std::string& message, CallBack_Void_B callback, PriceIdFunction priceId, bool) {
  getFreeItemBtn->object().setActive(false);
  std::string btnLabel = LanguageManager::GetString(priceId ? "购买" : "确定");
  fill(message, btnLabel, std::move(callback), std::move(priceId));
}
void NoticeUI::ShowPage(const std::string& message, const std::string& btnLabel, CallBack_Void_B callback,
                        PriceIdFunction priceId, bool, int itemId) {
  offerVideo(itemId);
  fill(message, btnLabel, std::move(callback), std::move(priceId));
}
void NoticeUI::offerVideo(int itemId) {
  getFreeItemBtn->object().setActive(DataController::IsIos);
  if (!DataController::IsIos) return;
  if (itemId == 1) {
    getFreeItemBtn->giveDiamondNum = 10;
    getFreeBtnText->text = LanguageManager::GetString("免费钻石");
  } else if (itemId == 2) {
    getFreeItemBtn->giveCoinNum = 5000;
    getFreeBtnText->text = LanguageManager::GetString("免费金币");
  }
}
void NoticeUI::fill(const std::string& message, const std::string& btnLabel, CallBack_Void_B onAnswer,
                    PriceIdFunction priceId) {
  stopRoutine("closeLater");  // the previous dialog may still be closing
  flag = isClosing = false;
  selectButton(0);  // selectCloseButton may have been called for the previous dialog
  labMessage->text = message;
  btnText->text = btnLabel;
  callback = std::move(onAnswer);
  priceItem->object().setActive(bool(priceId));
  if (priceId) priceItem->Refresh(std::move(priceId), 0, "");
  if (OpenWithAni) play(true);
}
void NoticeUI::play(bool isForward) {
  for (auto& ani : OpenAnis) isForward ? ani->PlayForward() : ani->PlayReverse();
}

// ---- The player's answer -------------------------------------------------------------------------
void NoticeUI::onEnable() {
  engine::Log::info("NoticeUI");
  IptvPanel::onEnable();
}
void NoticeUI::selectButton(int button) {
  defaultButtonIndex = button;
  selectDefaultButton();
}
void NoticeUI::finish(bool isConfirmed) {
  flag = true;
  auto onAnswer = std::exchange(callback, {});
  if (UIManager::instance) UIManager::instance->HidePanel(PanelNames::NoticeUI());
  if (onAnswer) onAnswer(isConfirmed);
}
void NoticeUI::OnConfirm() {
  if (!isFinished() && !AccidentalTaps::reject()) finish(true);
}
void NoticeUI::OnShowStoreUI() {
  if (!DataController::IsIos) return OnConfirm();
  if (isFinished()) return;
  if (MusicManager::instance) MusicManager::instance->PlayBtnClick();
  callback = {};
  PlayerAssetUI::openStore(1000);
  finish(false);
}
void NoticeUI::Close() {
  if (isFinished()) return;
  if (MusicManager::instance) MusicManager::instance->PlayBtnClick();
  flag = true;
  if (auto onAnswer = std::exchange(callback, {})) onAnswer(false);
  if (flag) startClosing();  // if `flag` is false, the callback has already shown the next question
}
void NoticeUI::OnClose() {
  if (!isFinished()) startClosing();
}

void NoticeUI::startClosing() {
  isClosing = true;
  if (OpenWithAni) play(false);
  startRoutine(closeLater());
}
Routine NoticeUI::closeLater() {
  if (OpenWithAni) co_await realSeconds(double(DelayTime));
  finish(false);
}

}  // namespace game
