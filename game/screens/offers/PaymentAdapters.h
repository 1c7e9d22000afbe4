// Implements the listeners of the payment flow (see PaymentListeners.h). They are registered when the game starts, but
// aren't currently called.
#pragma once
#include "game/services/payment/PaymentListeners.h"

namespace game {

class OnPaymentCallBackImpl final : public OnPaymentCallBack {  // asks the player to confirm a payment; not used
 public:
  void ShowConfirm(int requestCode, int chargeId, OnConfirmPaymentListener&, const std::string& msg) override;
};

// Offers to sell the missing coins or diamonds. Not used.
class OnCostCurrencyListenerImpl final : public OnCostCurrencyListener {
 public:
  void OnCost(int reqCode, ItemID, int requestCount, const std::string& message, CallBack_Void_B onResult) override;
};

// Asks some players to confirm a payment in an extra dialog (see `PaymentSDK::IsSpecialUser`). Not used.
class OnStartPayListenerImp final : public OnStartPayListener {
 public:
  bool OnStart(int, std::function<void(bool isContinue, bool isGet)>) override { return false; }
  bool OnShowGift(int chargeId, const std::string& title, const std::string& message,
                  CallBack_Void_B isContinue) override;
  void ShowLittleChargeGift() override {}
};

}  // namespace game
