// The lucky wheel: a ticket lets its needle turn, which stops at a prize drawn beforehand.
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
  void OnClose();   // not while it turns
  void StepBack();  // from the odds first

  // ---- What can be won: item and count, and its weight in 100 ----
  std::vector<std::string> iosAwards = {"2_5000", "1_20",  "31_1",   "1_5",   "1801_1", "850_1",
                                        "1_100",  "300_1", "1801_5", "500_1", "2_1000", "1_1000"};
  std::vector<float> iosProbabilities = {5, 20, 10, 5, 0.1f, 10, 5.9f, 6, 6, 6, 6, 20};
  int GetTargetAwardIndex();       // draws one
  int sectorOf(float roll) const;  // from 1; a roll is 0 to 99
  void IOSGetAward(int index);     // from 0; it is told of when the needle has stopped

  // ---- A turn ----
  Ref<SceneObject> objNeedle;  // over sector k at 15 - 30 k degrees
  bool isRotating = false;     // from the press until the prize is there
  bool startRot = false;       // it turns freely
  bool isAdjust = false;       // it goes on to the drawn one
  float speed = 5;             // degrees in a sixtieth of a second
  float rotTime = 0;
  int rot = 0;
  int targetAward = 0;  // from 1
  void OnClickStartBtn();
  void OnStart();
  void StartLottery();
  void EndRotate() { startRot = false; }

  // ---- Around it ----
  std::vector<Ref<Button>> iosButtons;  // off while it turns
  Ref<Image> iosCostImage;
  Ref<Label> iosCostText, textLotteryTicket;
  Ref<SceneObject> niddleButton, probabilityButton, probabilityPanel;
  void SetIOSButtonEnable(bool);
  void OnClickShowProbabilityPanel();
  void OnClickHideProbabilityPanel();
  void OnClickBuyLotteryTicket();

 private:
  void turn(float angle);
  void turnFreely();
  Routine adjust();
  void finish();
  void showTickets();
  void onOwnedChange(int itemId) override;
  std::string prizeTip_;
};

class IosBuyLotteryTicketUI final : public IptvPanel {  // sells a ticket, or gives it for a film
 public:
  COMPONENT(IosBuyLotteryTicketUI, IptvPanel, (textDescribe, "needed"), videoButton, m_PayConfigID, Show, OnClickBuyBtn,
            OnClickIosVideoBtn, OnClose)
  static inline Ref<IosBuyLotteryTicketUI> instance;
  Ref<Label> textDescribe;
  Ref<SceneObject> videoButton;
  int m_PayConfigID = 72;
  void onCreate() override;
  static void Show();
  void Refresh();
  void OnClickBuyBtn();
  void OnClickIosVideoBtn();
  void OnClose();

 private:
  void onTables(Ref<Object>, const GameEvent&) { Refresh(); }
};

}  // namespace game
