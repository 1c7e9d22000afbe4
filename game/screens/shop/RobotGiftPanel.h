// Sells the mech, which the player can summon during a run. On iOS, the panel first offers one free use in return for
// watching a video advert, unless the player has already had one. This offer ends after a few seconds.
#pragma once
#include "game/screens/shop/GiftPack.h"

namespace engine {
class Slider;
}

namespace game {

class RobotGiftPanel final : public GiftPackPanel {
 public:
  COMPONENT(RobotGiftPanel, GiftPackPanel, iosCountDownGift, countDownSlider, countDownText, durationTime, isPause,
            ComfirmBtn, flag, OnPlayVedioGetRobot, countDown)
  static inline Ref<RobotGiftPanel> instance;
  Ref<SceneObject> iosCountDownGift, ComfirmBtn;
  Ref<Slider> countDownSlider;
  Ref<Label> countDownText;
  float durationTime = 5;  // seconds left; the free offer ends when this reaches 1
  bool isPause = false;    // true while the video advert is playing
  bool flag = false;       // true once the mech has been bought or the video advert has been watched
  RobotGiftPanel() { priceId = 57; }
  void onCreate() override { instance = this; }
  // `onClosed` receives true if the player bought the mech or got a free use.
  static void Show(CallBack_Void_B onClosed, int depth);
  static void Hide() { hideScreen(instance, true); }

  void initPage() override;
  void OnBuy() override;
  void BuyResult(bool isBought) override;
  void OnPlayVedioGetRobot();
  void OnClose() override;

 private:
  void showStage();
  void setFreeOfferShown(bool isFree);
  Routine countDown();
  void onAdvertResult(bool wasSeen);
  // True if this panel has made the showroom's stage visible and must hide it again when it closes.
  bool shouldHideStage = false;
};

}  // namespace game
