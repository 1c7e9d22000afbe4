// The screens for the monthly gifts, which are subscriptions with mobile carriers (see MonthGiftMgr.h). China Unicom
// and China Mobile each have a screen that sells their gift and another with the terms.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

ENUM(PayReceiveType, 待购买, 待领取, 已领取)

// The screen that sells a monthly gift. Once the player has the gift, the buy button claims the daily goods instead.
// `MonthGiftManager` sets the text of the button.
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
  const char* page = "";  // name of the screen in the logs
  std::string panelName, infoPanelName;

 private:
  void refreshBuyButton();
  void onTablesChanged(Ref<Object>, const GameEvent&) { refreshBuyButton(); }
};

class GiftCUPayMonthlyUI final : public MonthGiftPanel {  // for China Unicom
 public:
  COMPONENT(GiftCUPayMonthlyUI, MonthGiftPanel)
  static inline Ref<GiftCUPayMonthlyUI> instance;
  GiftCUPayMonthlyUI();
  void onCreate() override { instance = this; }
  static void Show();
};
class GiftCMPayMonthlyUI final : public MonthGiftPanel {  // for China Mobile
 public:
  COMPONENT(GiftCMPayMonthlyUI, MonthGiftPanel)
  static inline Ref<GiftCMPayMonthlyUI> instance;
  GiftCMPayMonthlyUI();
  void onCreate() override { instance = this; }
  static void Show();
};

// ---- Price and goods, which are updated when the tables change ----
// Fills in the text of the label on the same object: "{0}" is replaced with the gift's name, "{1}" with its price,
// "{2}" with the goods that the player gets immediately, and "{3}" with the daily goods.
class MonthGiftWords final : public Component {
 public:
  COMPONENT(MonthGiftWords, Component)
  void onCreate() override;

 private:
  void write();
  void onTablesChanged(Ref<Object>, const GameEvent&) { write(); }
  std::string pattern_;
};
class MonthGiftShare final : public Component {  // shows the icon and amount of each item in the gift
 public:
  COMPONENT(MonthGiftShare, Component, isFirstBuy, icons, counts)
  bool isFirstBuy = false;  // true for the goods that the player gets immediately, false for the daily goods
  std::vector<Ref<Image>> icons;
  std::vector<Ref<Label>> counts;
  void onCreate() override;

 private:
  void show();
  void onTablesChanged(Ref<Object>, const GameEvent&) { show(); }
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
