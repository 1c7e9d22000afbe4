// Implements the listeners of the payment flow (see PaymentListeners.h). They are registered when the game starts.
#pragma once
#include "game/services/payment/PaymentListeners.h"

namespace game {

class OnPaymentCallBackImpl final : public OnPaymentCallBack {  // never called by the payment flow
 public:
  void ShowConfirm(int requestCode, int chargeId, OnConfirmPaymentListener&, const std::string& msg) override;
};

class OnCostCurrencyListenerImpl final : public OnCostCurrencyListener {  // offers to buy missing coins or diamonds
 public:
  void OnCost(int reqCode, ItemID, int requestCount, const std::string& message, CallBack_Void_B onResult) override;
};

// Asks players to confirm a payment in an extra dialog if `PaymentSDK::IsSpecialUser` returns true for them.
class OnStartPayListenerImp final : public OnStartPayListener {
 public:
  bool OnStart(int, std::function<void(bool isContinue, bool isGet)>) override { return false; }
  bool OnShowGift(int chargeId, const std::string& title, const std::string& message,
                  CallBack_Void_B isContinue) override;
  void ShowLittleChargeGift() override {}
};

}  // namespace game
