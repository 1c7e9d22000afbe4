// Purchases with real money: every request ends in exactly one answer to whoever made it.
#pragma once
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"
#include "game/services/payment/PaymentSDK.h"

namespace game {

// Who asked; passed on to those who listen to the results.
struct PayCodes {
  static constexpr int None = -1, Store = 100, Revive = 30, NoConfirm = -999;
};
enum class PaymentResultCode { Success = 1, Failed = 2, CancelledByOperator = 4, None = -1, Declined = -9 };

class PaymentManager final : public Component {
 public:
  COMPONENT(PaymentManager, Component)
  static inline Ref<PaymentManager> instance;
  static inline bool isInited = true;    // the records are loaded
  static inline CallBack_Void onResult;  // told once when they are
  Ref<PaymentSDK> paymentSdk;            // on the same object
  void onCreate() override {
    instance = this;
    paymentSdk = get<PaymentSDK>();
  }
  struct chargeConfig {
    std::string validateMessage;
  };
  std::shared_ptr<const chargeConfig> getChargeItem(int) const { return nullptr; }
  int GetPaySuccessTimes(int) const { return 0; }
  float getChargeCount() const { return 0; }
  float getChargePriceCountForToday() const { return 0; }
  std::string chargesForItemFileName = "item_charge";
  void ChargesForItemsConfigLoadResult() {}

  // ---- Requests. The callback gets: was it bought, the charge's id, how many. Refused: (false, -1, -1) at once. ----
  void StartBuyItem(int requestCode, int itemId, int nums, const CallBack_Void_BII& callback);
  bool StartUpgrade(int requestCode, int toLevel, int itemId, const CallBack_Void_BII& callback = {});
  bool StartOneUpgrade(int requestCode, int itemId, const CallBack_Void_BII& callback = {});  // to the highest level
  bool StartPayByTag(int requestCode, const std::string& tag, int nums, const CallBack_Void_BII& callback = {});
  void StartPayment(int chargeId, int requestCode, const CallBack_Void_BII& callback = {});
  bool CheckCanPay() const { return true; }  // no other one runs

  // Request code, PaymentResultCode, charge id, and whether the goods are in the inventory already.
  Listeners<void(int, int, int, bool)> onPayResult;
};

}  // namespace game
