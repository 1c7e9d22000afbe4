// Gives the game access to the payment service (see IPay.h).
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PaymentSDK final : public Component {
 public:
  COMPONENT(PaymentSDK, Component, mIsSpecialUserPC, mNeedShowSmallGiftPushPC, mIsMonthlyStatusPC, isMusic, isCTCard,
            IsCMUser, isCUCard, GetPhoneCardSymbol, HasLargeCharge, haveMoreGame, exitGame)
  // On the desktop, `IsSpecialUser`, `NeedShowSmallGiftPush` and `MonthlyStatus` return false unless these are set.
  bool mIsSpecialUserPC = false, mNeedShowSmallGiftPushPC = false, mIsMonthlyStatusPC = false;
  void onProgramPause(bool isPaused) override;

  void initPaymentSDK(const CallBack_Void_B& callback);
  // These two functions return false if the service can't be reached, in which case no answer will arrive.
  bool startPayment(int _chargeIndex);
  bool StartLargePayment(int chargeId, const std::string& channel);
  bool HasLargeCharge();

  // ---- The mobile carrier ----
  static bool isHaveInternet();
  void InitOperator();
  void SetMobileNet(bool isOpen);
  bool isCTCard();  // true if the SIM card is from China Telecom
  bool IsCMUser();  // true if the SIM card is from China Mobile
  bool isCUCard();  // true if the SIM card is from China Unicom
  std::string GetPhoneCardSymbol();
  std::string BwcCode();
  bool IsSpecialUser();          // true if the player must confirm most payments in an extra dialog
  bool NeedShowSmallGiftPush();  // true if a cheap pack should be offered after a cancelled payment
  bool MonthlyStatus();          // true if the service reports an active monthly gift; always false on a device

  // ---- For the game's menu ----
  bool haveMoreGame();
  void startMoreGame();
  bool isMusic();  // true if sound is on when the game starts
  std::string getAbout(), getHelp();
  void exitGame();
};

}  // namespace game
