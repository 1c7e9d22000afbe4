// Screens that reward the player for watching a video advert. They are destroyed when they are closed.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

class ResurrenctionGiftPanel final : public IptvPanel {  // revives the hero, so that the run can continue
 public:
  COMPONENT(ResurrenctionGiftPanel, IptvPanel, OnFreeVideoClick, OnCloseClick, OnClose)
  static constexpr const char* panelName = "RessurectGiftPanel";
  static inline Ref<ResurrenctionGiftPanel> instance;
  void onCreate() override { instance = this; }
  static void Show();
  void OnFreeVideoClick();
  void OnCloseClick();
  void OnClose() { OnCloseClick(); }

 private:
  bool isPlaying_ = false;  // true while the video advert is loading or playing
};

class WingsGiftUI final : public IptvPanel {  // a limited-time offer for a pair of wings; closes after a few seconds
 public:
  COMPONENT(WingsGiftUI, IptvPanel, durationTime, isPause, countDownText, countDownSlider, StartCountDown,
            OnFreeVideoButtonClick, OnCloseClick, OnClose)
  static constexpr const char* panelName = "WingsGiftPanel";
  static inline Ref<WingsGiftUI> instance;
  float durationTime = 5;  // seconds left; the screen closes when this reaches 1
  bool isPause = false;    // true while the video advert plays; this stops the countdown
  Ref<Label> countDownText;
  Ref<Slider> countDownSlider;
  void onCreate() override { instance = this; }
  static void Show();
  void StartCountDown();
  void OnFreeVideoButtonClick();
  void OnCloseClick();
  void OnClose() { OnCloseClick(); }

 private:
  Routine countDown();
};

}  // namespace game
