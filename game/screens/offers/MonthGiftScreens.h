// The screens of the carriers' subscriptions: an offer each, its small print, and the question before a charge.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

ENUM(PayReceiveType, 待购买, 待领取, 已领取)

// Its button subscribes, and then takes what each day brings: the payment layer knows which, and labels it.
class MonthGiftPanel : public IptvPanel {
 public:
  COMPONENT(MonthGiftPanel, IptvPanel, myType, textBuyBtn, objBuyBtn, OnButtonReceive, OnClickInfoButton, OnClose)
  static constexpr int monthDayCount = 30;
  PayReceiveType myType = PayReceiveType::待购买;
  Ref<Label> textBuyBtn;
  Ref<SceneObject> objBuyBtn;
  void onEnable() override;
  void onDestroy() override;

  static bool IsCanShow();
  void OnButtonReceive();
  void OnClickInfoButton();
  void OnClose();

 protected:
  const char* page = "";  // for the logs
  std::string panelName, infoPanelName;
};

class GiftCUPayMonthlyUI final : public MonthGiftPanel {  // China Unicom's
 public:
  COMPONENT(GiftCUPayMonthlyUI, MonthGiftPanel)
  static inline Ref<GiftCUPayMonthlyUI> instance;
  GiftCUPayMonthlyUI();
  void onCreate() override { instance = this; }
  static void Show();
};
class GiftCMPayMonthlyUI final : public MonthGiftPanel {  // China Mobile's
 public:
  COMPONENT(GiftCMPayMonthlyUI, MonthGiftPanel)
  static inline Ref<GiftCMPayMonthlyUI> instance;
  GiftCMPayMonthlyUI();
  void onCreate() override { instance = this; }
  static void Show();
};

class GiftCUPayMonthlyInfoUI final : public IptvPanel {
 public:
  COMPONENT(GiftCUPayMonthlyInfoUI, IptvPanel, OnClose)
  static void Show();
  void OnClose();
};
class GiftCMPayMonthlyInfoUI final : public IptvPanel {
 public:
  COMPONENT(GiftCMPayMonthlyInfoUI, IptvPanel, OnClose)
  static void Show();
  void OnClose();
};

}  // namespace game
