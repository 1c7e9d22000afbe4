// The operator's payment service, as the game calls it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PaymentSDK final : public Component {
 public:
  COMPONENT(PaymentSDK, Component, mIsSpecialUserPC, mNeedShowSmallGiftPushPC, mIsMonthlyStatusPC, isMusic, isCTCard,
            IsCMUser, isCUCard, GetPhoneCardSymbol, HasLargeCharge, haveMoreGame, exitGame)
  bool mIsSpecialUserPC = false, mNeedShowSmallGiftPushPC = false, mIsMonthlyStatusPC = false;  // the desktop's answers
  void onProgramPause(bool isPaused) override;

  void initPaymentSDK(const CallBack_Void_B& callback);
  // False: the service can't be reached, and there will be no answer.
  bool startPayment(int _chargeIndex);
  bool StartLargePayment(int chargeId, const std::string& channel);
  bool HasLargeCharge();

  // ---- The operator ----
  static bool isHaveInternet();
  void InitOperator();
  void SetMobileNet(bool isOpen);
  bool isCTCard(), IsCMUser(), isCUCard();  // Telecom, Mobile, Unicom
  std::string GetPhoneCardSymbol();
  std::string BwcCode();
  bool IsSpecialUser(), NeedShowSmallGiftPush(), MonthlyStatus();

  // ---- What it adds to the menu ----
  bool haveMoreGame();
  void startMoreGame();
  bool isMusic();  // does sound start on?
  std::string getAbout(), getHelp();
  void exitGame();
};

}  // namespace game
