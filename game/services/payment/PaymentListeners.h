// Interfaces between the payment flow and the shop's screens. At present, the game calls none of them;
// `PaymentManager::keepSpecialFunc` enables some.
#pragma once
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"

namespace game {

class OnConfirmPaymentListener {
 public:
  virtual ~OnConfirmPaymentListener() = default;
  virtual void OnCancel() = 0;
  virtual void OnConfirm() = 0;
};

class OnPaymentCallBack {  // asks the player to confirm a payment
 public:
  virtual ~OnPaymentCallBack() = default;
  virtual void ShowConfirm(int requestCode, int chargeId, OnConfirmPaymentListener& listener,
                           const std::string& msg) = 0;
};

class OnCostCurrencyListener {  // asks the player whether to buy coins or diamonds
 public:
  virtual ~OnCostCurrencyListener() = default;
  virtual void OnCost(int reqCode, ItemID itemId, int requestCount, const std::string& message,
                      CallBack_Void_B onResult) = 0;
};

class OnStartPayListener {
 public:
  virtual ~OnStartPayListener() = default;
  // These two functions return true if the payment must wait until their callback is called. If `isGet` is true, the
  // player gets the goods without paying.
  virtual bool OnStart(int chargeId, std::function<void(bool isContinue, bool isGet)>) = 0;
  virtual bool OnShowGift(int chargeId, const std::string& title, const std::string& message,
                          CallBack_Void_B isContinue) = 0;
  virtual void ShowLittleChargeGift() = 0;
};

class IOSInf {
 public:
  virtual ~IOSInf() = default;
  virtual void OnIOSPayFail(const std::string& message) = 0;
  virtual void OnIOSPaySuccess(int chargeId, int param1, const std::string& productIdentifier) = 0;
};

}  // namespace game
