// The ride in the mech. On an iPhone a film pays for the first one, for a few seconds.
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
  float durationTime = 5;
  bool isPause = false;  // the film runs
  bool flag = false;     // bought, or the film was seen
  RobotGiftPanel() { priceId = 57; }
  void onCreate() override { instance = this; }
  static void Show(CallBack_Void_B onClosed, int depth);  // may the mech be ridden now?
  static void Hide() { hideScreen(instance, true); }

  void initPage() override;
  void OnBuy() override;
  void BuyResult(bool isBought) override;
  void OnPlayVedioGetRobot();
  void OnClose() override;

 private:
  void showStage();
  void showFree(bool isFree);
  Routine countDown();
  void freeResult(bool wasSeen);
  bool isStageBorrowed = false;  // a run had hidden it
};

}  // namespace game
