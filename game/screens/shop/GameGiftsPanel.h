// All heroes, offered in a run for a few seconds. The run's screen is hidden meanwhile.
#pragma once
#include "game/screens/shop/GiftPack.h"

namespace game {

class GameGiftsPanel final : public GiftPackPanel {
 public:
  COMPONENT(GameGiftsPanel, GiftPackPanel, TimeLbl, DisplayTime, flag, remainTime, startFlag, total, isBuyingFlag)
  static inline Ref<GameGiftsPanel> instance;
  Ref<Label> TimeLbl;
  float DisplayTime = 5, remainTime = 0, total = 0;  // seconds
  bool startFlag = false, isBuyingFlag = false;      // the time runs; it waits for a payment
  bool flag = false;                                 // bought
  GameGiftsPanel() { priceId = 46; }
  void onCreate() override { instance = this; }
  void onFrame() override;
  static void Show(CallBack_Void_B onClosed, int depth);  // was it bought?
  static void Hide() { hideScreen(instance); }

  void initPage() override;
  void OnBuy() override;
  void BuyResult(bool isBought) override;
  void OnClose() override;
};

}  // namespace game
