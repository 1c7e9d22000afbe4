#include "game/screens/offers/AdvertGifts.h"

#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/PlayFreeVideoButton.h"
#include "game/screens/run/GameRessurectPanel.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/ui/bridge/CommonDefine.h"
#include "game/ui/framework/Replies.h"

namespace game {

REGISTER(ResurrenctionGiftPanel)
REGISTER(WingsGiftUI)

// ---- Revival -------------------------------------------------------------------------------------
void ResurrenctionGiftPanel::Show() { showPanel(panelName, 1000); }
void ResurrenctionGiftPanel::OnFreeVideoClick() {
  playClickSound();
  if (std::exchange(isPlaying_, true)) return;
  CommonDefine::CurrentResurrectionGiftCount = CommonDefine::CurrentResurrectionGiftCount + 1;
  CommonDefine::FreeResurrectionGiftInaGameCount = CommonDefine::FreeResurrectionGiftInaGameCount + 1;
  playRewardedAdvert(-1, [self = Ref(this)](bool wasSeen) {
    if (self) self->isPlaying_ = false;
    if (!wasSeen) return;
    GameRessurectPanel::reviveAfterAdvert();
    if (self) hidePanel(panelName, true);
    giveAdvertReward(10, 1000);
  });
}
void ResurrenctionGiftPanel::OnCloseClick() {
  playClickSound();
  hidePanel(panelName, true);
  if (auto revive = GameRessurectPanel::instance) revive->ClosePanelLogic();
}

// ---- Wings ---------------------------------------------------------------------------------------
void WingsGiftUI::Show() {
  if (auto gift = showScreen<WingsGiftUI>(panelName, 1000)) gift->StartCountDown();
}
void WingsGiftUI::StartCountDown() {
  countDownSlider->high = durationTime - 1;
  countDownSlider->object().setActive(true);
  stopRoutine("countDown");
  startRoutine(countDown());
}
Routine WingsGiftUI::countDown() {
  while (durationTime > 1) {
    if (!isPause && isOnTop(*this)) updateCountdown(durationTime, *countDownText, *countDownSlider);
    co_await nextFrame();
  }
  countDownSlider->object().setActive(false);
  OnCloseClick();
}

static void giveWings() {
  constexpr int wings = 506;  // the dark knight's wings
  int owned = ItemManager::instance->GetItem(wings)->Count();
  if (owned > 0) return;
  ItemManager::instance->AddItem(wings, 1 - owned);
  if (ItemManager::instance->GetItem(wings)->Level() != 1) ItemManager::instance->UpgradeItemTo(wings, 1);
  Replies::give(Reply::Gained);
}
void WingsGiftUI::OnFreeVideoButtonClick() {
  playClickSound();
  if (std::exchange(isPause, true)) return;
  IosFreeVideoManager::PlayVideo(-8, 0, 0, [self = Ref(this)](bool wasSeen) {
    if (wasSeen) giveWings();
    if (!self) return;
    self->isPause = false;
    if (wasSeen) self->OnCloseClick();
  });
}
void WingsGiftUI::OnCloseClick() {
  playClickSound();
  hidePanel(panelName, true);
}

}  // namespace game
