// What the payment flow asks of the player before a charge. Registered at the start of the game.
#pragma once
#include "game/services/payment/PaymentListeners.h"

namespace game {

class OnPaymentCallBackImpl final : public OnPaymentCallBack {  // a charge is to be confirmed
 public:
  void ShowConfirm(int requestCode, int chargeId, OnConfirmPaymentListener&, const std::string& msg) override;
};

class OnCostCurrencyListenerImpl final : public OnCostCurrencyListener {  // coins or diamonds are missing
 public:
  void OnCost(int reqCode, ItemID, int requestCount, const std::string& message, CallBack_Void_B onResult) override;
};

class OnStartPayListenerImp final : public OnStartPayListener {  // those whom the operator calls special are asked
 public:
  bool OnStart(int, std::function<void(bool isContinue, bool isGet)>) override { return false; }
  bool OnShowGift(int chargeId, const std::string& title, const std::string& message,
                  CallBack_Void_B isContinue) override;
  void ShowLittleChargeGift() override {}
};

}  // namespace game
