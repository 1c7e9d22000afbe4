// Screens that give something for a film. Each is made anew when it opens.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

class ResurrenctionGiftPanel final : public IptvPanel {  // instead of a run's end: revives the hero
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
  bool isAsked_ = false;  // for the film
};

class WingsGiftUI final : public IptvPanel {  // wings, for a few seconds
 public:
  COMPONENT(WingsGiftUI, IptvPanel, durationTime, isPause, countDownText, countDownSlider, StartCountDown,
            OnFreeVideoButtonClick, OnCloseClick, OnClose)
  static constexpr const char* panelName = "WingsGiftPanel";
  static inline Ref<WingsGiftUI> instance;
  float durationTime = 5;  // it closes when one second is left
  bool isPause = false;    // while the film plays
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
