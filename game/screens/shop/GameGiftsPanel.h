// Offers all heroes as a pack for a few seconds during a run. GameRunUI is hidden while the offer is shown.
#pragma once
#include "game/screens/shop/GiftPack.h"

namespace game {

class GameGiftsPanel final : public GiftPackPanel {
 public:
  COMPONENT(GameGiftsPanel, GiftPackPanel, TimeLbl, DisplayTime, flag, remainTime, startFlag, total, isBuyingFlag)
  static inline Ref<GameGiftsPanel> instance;
  Ref<Label> TimeLbl;
  float DisplayTime = 5;      // seconds until the panel closes by itself
  float remainTime = 0;       // the value of `DisplayTime` when the panel was opened
  float total = 0;            // how long the panel has been on top, in seconds, not counting payments
  bool startFlag = false;     // true while the panel is open
  bool isBuyingFlag = false;  // true while a payment is in progress; this stops the countdown
  bool flag = false;          // true once the pack has been bought
  GameGiftsPanel() { priceId = 46; }
  void onCreate() override { instance = this; }
  void onFrame() override;
  static void Show(CallBack_Void_B onClosed, int depth);  // `onClosed` receives true if the pack was bought
  static void Hide() { hideScreen(instance); }

  void initPage() override;
  void OnBuy() override;
  void BuyResult(bool isBought) override;
  void OnClose() override;
};

}  // namespace game
