#include "game/screens/shop/RobotGiftPanel.h"

#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/offers/PlayFreeVideoButton.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/ui/bridge/CommonDefine.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/loading/UIDemo1SceneMgr.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(RobotGiftPanel)

void RobotGiftPanel::Show(CallBack_Void_B onClosed, int depth) {
  showPack<RobotGiftPanel>(PanelNames::RobotGiftPanel(), depth, std::move(onClosed));
}
void RobotGiftPanel::initPage() {
  if (MusicManager::instance) MusicManager::instance->PlayRobotGiftSound();
  GiftPackPanel::initPage();
  showStage();
  flag = isPause = false;
  bool isFree = DataController::IsIos && CommonDefine::FirstTimeGetRobot == 0;
  setFreeOfferShown(isFree);
  if (isFree) startRoutine(countDown());
}
void RobotGiftPanel::showStage() {
  auto box = previewBox();
  if (!box) return;
  shouldHideStage = !UIDemo1SceneMgr::instance->object().isActive();
  if (shouldHideStage) {
    UIDemo1SceneMgr::show(true);
    // Hide the rest of the showroom, so that only the mech appears in front of the run.
    DemoSceneManager::instance->HideScCamera();
  }
  box->ShowRobotGift();
}

// ---- Buying --------------------------------------------------------------------------------------
void RobotGiftPanel::OnBuy() {
  auto box = previewBox();
  if (box) box->HideRobotGiftCamera();
  bool isPurchaseStarted =
      PayTools::BuyItem(int(ItemID::RideShard), priceId, 1, PayPos::运行界面, [screen = Ref(this)](bool isBought) {
        if (screen && screen->object().isActive()) screen->BuyResult(isBought);
        if (isBought) showTip("恭喜你获得" + ItemManager::instance->GetItem(ItemID::RideShard)->name);
      });
  if (!isPurchaseStarted && box) box->ShowRobotGiftCamera();
}
void RobotGiftPanel::BuyResult(bool isBought) {
  if (auto box = previewBox()) box->ShowRobotGiftCamera();
  if (!isBought) return;
  flag = true;
  reportFinalResult(true);
  OnClose();
}
void RobotGiftPanel::OnClose() {
  if (!flag) reportFinalResult(false);
  if (auto box = previewBox()) box->Reset();
  if (std::exchange(shouldHideStage, false)) UIDemo1SceneMgr::show(false);
  Hide();
}

// ---- A free use in return for watching a video advert --------------------------------------------
void RobotGiftPanel::setFreeOfferShown(bool isFree) {
  setVisible(iosCountDownGift, isFree);
  setVisible(ComfirmBtn, !isFree);
}
Routine RobotGiftPanel::countDown() {
  countDownSlider->high = durationTime - 1;
  while (durationTime > 1) {
    co_await nextFrame();
    if (!isPause && isOnTop(*this)) updateCountdown(durationTime, *countDownText, *countDownSlider);
  }
  setFreeOfferShown(false);
  AccidentalTaps::noteChange();  // the button that costs something has replaced the free one
}
void RobotGiftPanel::OnPlayVedioGetRobot() {
  constexpr int advertPosition = -3;
  playClickSound();
  isPause = true;
  IosFreeVideoManager::PlayVideo(advertPosition, 0, 0, [screen = Ref(this)](bool wasSeen) {
    if (wasSeen) {
      CommonDefine::FirstUseGetRobotGift = CommonDefine::FirstUseGetRobotGift + 1;
      CommonDefine::FirstTimeGetRobot = CommonDefine::FirstTimeGetRobot + 1;
      congratulate("恭喜获得一次使用无敌机甲机会！");
    }
    if (screen) screen->onAdvertResult(wasSeen);
  });
}
void RobotGiftPanel::onAdvertResult(bool wasSeen) {
  isPause = false;
  if (!wasSeen) return;
  flag = true;
  reportFinalResult(true);  // if GameRunUI opened this panel, the mech is now summoned
  OnClose();
}

}  // namespace game
