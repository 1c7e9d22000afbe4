#include "game/screens/shop/GameGiftsPanel.h"

#include "engine/interface/Label.h"
#include "game/screens/common/Screens.h"
#include "game/screens/run/GameRunUI.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(GameGiftsPanel)

void GameGiftsPanel::Show(CallBack_Void_B onClosed, int depth) {
  showPack<GameGiftsPanel>(PanelNames::GameGiftsPanel(), depth, std::move(onClosed));
}
void GameGiftsPanel::initPage() {
  GiftPackPanel::initPage();
  showPrice(GiftPack::heroes.itemId);
  MusicManager::PlayOneShotUI("角色合体技", false, 0);
  flag = isBuyingFlag = false;
  startFlag = true;
  remainTime = DisplayTime;
  total = 0;
}

void GameGiftsPanel::onFrame() {
  if (!startFlag || isBuyingFlag || !isOnTop(*this)) return;
  total += Time::realDelta;  // real time, because the run may be paused
  if (total > remainTime) return OnClose();
  char text[16];
  std::snprintf(text, sizeof text, "00:%02d", int(remainTime - total) % 60);
  TimeLbl->text = text;
}

void GameGiftsPanel::OnBuy() {
  GiftPack heroes = GiftPack::heroes;
  heroes.pos = PayPos(63);
  heroes.successText = "已获得人物大礼包";
  heroes.page = nullptr;
  bool wasBuying = std::exchange(isBuyingFlag, true);
  if (!buy(heroes)) isBuyingFlag = wasBuying;
}
void GameGiftsPanel::BuyResult(bool isBought) {
  isBuyingFlag = false;
  if (!isBought || !object().isActive()) return;
  flag = true;
  reportFinalResult(true);
  OnClose();
}
void GameGiftsPanel::OnClose() {
  startFlag = false;
  if (!flag) reportFinalResult(false);
  Hide();
  if (auto& run = GameRunUI::instance; !run || !run->object().isActive()) showPanel(PanelNames::GameRun(), 0);
}

}  // namespace game
