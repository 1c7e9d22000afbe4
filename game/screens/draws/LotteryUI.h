// The lucky wheel. Each spin of its needle costs a ticket. The prize is drawn at the start of the spin, and the needle
// then stops at it.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {

class LotteryUI final : public IptvPanel {
 public:
  COMPONENT(LotteryUI, IptvPanel, (objNeedle, "needed"), startRot, isAdjust, iosButtons, iosCostImage, iosCostText,
            niddleButton, probabilityButton, (probabilityPanel, "needed"), isRotating, iosAwards, iosProbabilities,
            (textLotteryTicket, "needed"), speed, rotTime, rot, targetAward, Show, OnClickStartBtn, OnClose, StepBack,
            OnClickShowProbabilityPanel, OnClickHideProbabilityPanel, OnClickBuyLotteryTicket, EndRotate)
  static constexpr int ticket = 1801;
  static inline Ref<LotteryUI> instance;
  static void Show();
  void onCreate() override { instance = this; }
  void onEnable() override;
  void onFrame() override;
  void onDisable() override;
  void OnClose();   // does nothing while the needle is turning
  void StepBack();  // called when the back key is pressed; closes the list of odds or, if it isn't open, the screen

  // ---- Prizes ----
  // Item IDs and counts. Items 31, 300, 500 and 850 stand for a random pet, gadget, pair of wings or weapon. If the
  // player already owns the chosen item, they get coins and diamonds instead.
  std::vector<std::string> iosAwards = {"2_5000", "1_20",  "31_1",   "1_5",   "1801_1", "850_1",
                                        "1_100",  "300_1", "1801_5", "500_1", "2_1000", "1_1000"};
  // The chance of each prize in percent. The random numbers are integers, so 0.1 really means 1%, and 5.9 means 5%.
  std::vector<float> iosProbabilities = {5, 20, 10, 5, 0.1f, 10, 5.9f, 6, 6, 6, 6, 20};
  int GetTargetAwardIndex();           // draws a prize, stores its number in `targetAward` and returns it
  int prizeForRoll(float roll) const;  // returns the number of the prize for a random number from 0 to 99
  // Grants a prize. `index` is counted from 0. The player isn't told about the prize until the needle has stopped.
  void IOSGetAward(int index);

  // ---- Spins ----
  Ref<SceneObject> objNeedle;  // the needle; it points at prize number n when its angle is 15 - 30 * n degrees
  bool isRotating = false;     // true from the click on the start button until the needle has stopped
  bool startRot = false;       // true while the needle spins freely
  bool isAdjust = false;       // true while the needle moves on to the drawn prize
  float speed = 5;             // in degrees per 1/60 second
  float rotTime = 0;           // seconds since the spin began
  int rot = 0;
  int targetAward = 0;  // number of the drawn prize, counted from 1
  void OnClickStartBtn();
  void OnStart();
  void StartLottery();
  void EndRotate() { startRot = false; }

  // ---- Buttons, tickets and the list of odds ----
  std::vector<Ref<Button>> iosButtons;  // disabled while the needle is turning
  Ref<Image> iosCostImage;
  Ref<Label> iosCostText, textLotteryTicket;
  Ref<SceneObject> niddleButton, probabilityButton, probabilityPanel;
  void SetIOSButtonEnable(bool);
  void OnClickShowProbabilityPanel();
  void OnClickHideProbabilityPanel();
  void OnClickBuyLotteryTicket();

 private:
  void turn(float angle);
  void spinFreely();
  Routine turnToPrize();
  void finish();
  void showTicketCount();
  void onInventoryChange(int itemId) override;
  std::string prizeTip_;
};

class IosBuyLotteryTicketUI final : public IptvPanel {  // sells a ticket or gives one for watching an advert
 public:
  COMPONENT(IosBuyLotteryTicketUI, IptvPanel, (textDescribe, "needed"), videoButton, m_PayConfigID, Show, OnClickBuyBtn,
            OnClickIosVideoBtn, OnClose)
  static inline Ref<IosBuyLotteryTicketUI> instance;
  Ref<Label> textDescribe;
  Ref<SceneObject> videoButton;
  int m_PayConfigID = 72;
  void onCreate() override;
  static void Show();
  static void offer();  // like `Show`, but pressing OK on a remote control closes the panel and doesn't buy a ticket
  void Refresh();
  void OnClickBuyBtn();
  void OnClickIosVideoBtn();
  void OnClose();

 private:
  void onTablesChanged(Ref<Object>, const GameEvent&) { Refresh(); }
};

}  // namespace game
