// The screens of the carriers' subscriptions: an offer each, its small print, and the question before a charge.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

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

 private:
  void showState();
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

// ---- What it costs and brings, as its charge and its table say now ----
class MonthGiftWords final
    : public Component {  // a label: "{1}" is its price, "{2}" what comes at once, "{3}" each day
 public:
  COMPONENT(MonthGiftWords, Component)
  void onCreate() override;

 private:
  void write();
  void onTables(Ref<Object>, const GameEvent&) { write(); }
  std::string pattern_;
};
class MonthGiftShare final : public Component {  // pictures and counts, for as many things as there are places
 public:
  COMPONENT(MonthGiftShare, Component, isFirstBuy, icons, counts)
  bool isFirstBuy = false;  // what comes at once; else each day
  std::vector<Ref<Image>> icons;
  std::vector<Ref<Label>> counts;
  void onCreate() override;

 private:
  void show();
  void onTables(Ref<Object>, const GameEvent&) { show(); }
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
