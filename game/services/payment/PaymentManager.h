// Sells items, upgrades and packs for real money.
//
//   PaymentManager::instance->StartBuyItem(PayCodes::Store, int(ItemID::Coin), 3000,
//                                          [](bool isBought, int, int count) { … });
//
// Items are sold in fixed amounts. In this example, the player gets 10000 coins, the smallest amount that covers the
// request. If no amount is large enough, the player gets the largest one.
//
// When a payment is settled, the goods, the payment totals and everything that the callback changes are stored in a
// single write. If the program is killed before the write, none of it is stored, and the service reports the payment as
// an order the next time the game starts (see `SettleOrders`).
//
// Charges.h explains the states of a charge and how answers are matched to charges.
#pragma once
#include "game/common/utility/Listeners.h"
#include "game/services/payment/Charges.h"
#include "game/services/payment/PayRecords.h"
#include "game/services/payment/PaymentListeners.h"
#include "game/services/payment/PaymentSDK.h"

namespace game {

struct PaymentResultCode {
  static constexpr int PAYMENT_SUCCESS = 1, PAYMENT_FAILED = 2, PAYMENT_OPERATORE_CANCEL = 4, PAYMENT_NORESULT = -1,
                       PAYMENT_CANCEL = -9;
};

class PaymentManager final : public PayRecords, public OnConfirmPaymentListener {
 public:
  COMPONENT(PaymentManager, PayRecords, (StartBuyItem, overload<bool(int, int, int)>), CheckCanPay, isStartPaying,
            SettleOrders, keepSpecialFunc, outstanding)
  static inline Ref<PaymentManager> instance;
  static inline bool isInited = false;   // true once the payment records have been loaded
  static inline CallBack_Void onResult;  // called once, when the payment records have been loaded
  // Enables the dialogs of `OnCostCurrencyListener` and `OnStartPayListener`. The game never sets it to true. If it is
  // false, the functions `IsSpecialUser` and `NeedShowSmallGiftPush` of PaymentSDK always return false.
  static inline bool keepSpecialFunc = false;
  Ref<PaymentSDK> paymentSdk;  // a component on the same object
  void onCreate() override;
  void onDestroy() override;
  void onProgramPause(bool) override { charges_.forgetLastResponse(); }

  // ---- Requests ----
  // The callback receives (isBought, charge ID, count):
  // - If it receives (false, -1, -1), don't report a failure. The player may have paid, or already knows why there was
  //   no payment.
  // - If the service later corrects "not paid" to "paid", the callback is called a second time.
  // - If no answer arrives, the callback isn't called.
  //
  // Items and packs are added to the inventory before the callback is called. Upgrades and everything that is requested
  // by its charge ID must be granted by the callback.
  void StartBuyItem(int requestCode, int itemId, int nums, const CallBack_Void_BII& callback);
  bool StartBuyItem(int requestCode, int itemId, int nums) { return StartBuyItem(requestCode, itemId, nums, {}), true; }
  bool StartUpgrade(int requestCode, int toLevel, int itemId, const CallBack_Void_BII& callback = {});
  // Pays to upgrade an item several levels at once.
  bool StartOneUpgrade(int requestCode, int itemId, const CallBack_Void_BII& callback = {});
  bool StartPayByTag(int requestCode, const std::string& tag, int nums, const CallBack_Void_BII& callback = {});
  // `offer` lists the rewards of a server offer, so that they can be granted even if the answer is lost.
  void StartPayment(int chargeId, int requestCode, const CallBack_Void_BII& callback = {},
                    const std::string& offer = "");
  // For large payments: the caller chooses the payment channel, and no confirmation dialogs are shown.
  void StartLargePayment(int chargeId, const CallBack_Void_BII& callback, const std::string& channel);
  void StartLargePayment(const std::string& tag, const CallBack_Void_BII& callback, const std::string& channel);
  // Buys the monthly gift with this charge ID instead of the `wanted` charge. The callback must grant the goods of
  // both. If the answer is lost, `SettleOrders` grants them.
  void StartPaymentInPlaceOf(const PayCharge& wanted, int chargeId, const CallBack_Void_BII& callback);
  bool HasLargeCharge(const std::string& tag);
  bool CheckCanPay() { return !isStartPaying(); }
  // Returns true for up to three seconds after a charge has been requested, queued or sent, unless it is settled
  // earlier. Other requests are refused during that time. Afterwards, they are accepted, but may have to wait for the
  // service. Large payments count only if they are queued.
  bool isStartPaying();
  // Returns false if the service is free. Otherwise returns true and calls `callback` later:
  // - with true when the service is free
  // - with false if the request has been cancelled or replaced by a newer one, or if the scene has changed
  bool queueIfBusy(const CallBack_Void_B& callback);
  void cancelQueuedRequest();
  static void showPleaseWait();  // tells the player that an earlier payment is still in progress
  static void showUnavailable();

  // ---- Results ----
  // Arguments: request code, PaymentResultCode, charge ID, and whether the goods have been added to the inventory.
  Listeners<void(int, int, int, bool)> onPayResult;
  // Called with (true, charge ID) when a charge is sent, and with (false, -1) when it is answered. If a charge is
  // cancelled before it is sent, the second call can come without the first one.
  static inline Listeners<void(bool isSent, int chargeId)> OnPayTriggerEvent;
  static inline std::function<void(bool isRequest)> OnPayEvent;
  void OnPayHandleResult(int resultCode, int cid1, int _price);

  // Grants the goods for payments whose answers were lost. `orders` is JSON: {"charge ID": count}. Orders that have
  // already been settled are ignored.
  void SettleOrders(const std::string& orders);
  // Called before the goods of an order are granted, except for upgrades and server offers requested on this device.
  // Returns true if it grants the goods itself, as MissionOrderLogic does for the charge IDs that it knows.
  static inline std::function<bool(int chargeId, int count)> grantOrder;

  // ---- For the shop's screens ----
  void RegisterCallBack(std::shared_ptr<OnPaymentCallBack> listener) { mPaymentCallBack = std::move(listener); }
  void RegisterCostCurrencyCallback(std::shared_ptr<OnCostCurrencyListener> l) { mCostCurrencyCallback = std::move(l); }
  void SetPaymentListener(std::shared_ptr<OnStartPayListener> listener) { mPayListener = std::move(listener); }
  void RegisterIOSCallback(std::shared_ptr<IOSInf> listener) { mIOSCallback = std::move(listener); }
  // Returns true if a player who wants to buy something at this price (in yuan) is offered the monthly gift instead.
  bool IsNeedShowMonthGiftUI(float money);
  bool ShowPriceInfoInPayConfirm() const;
  // Logs a message, but only on the desktop or on the test channel.
  static void PrintOnTest(const std::string& message);
  // Returns the charge that was most recently requested, sent or settled. Returns null if there is none.
  std::shared_ptr<const PayCharge> lastCharge() const { return lastCharge_; }
  ChargeItemPtr getNearChargeItem() const { return lastCharge_ ? lastCharge_->item : nullptr; }
  std::optional<ChargeItemContent> getNearChargeItemContent() const;
  void OnCancel() override { OnCancel(PaymentResultCode::PAYMENT_NORESULT); }
  void OnCancel(int code);  // cancels `lastCharge()`, unless it has already been sent
  void OnConfirm() override;
  int outstanding() const { return charges_.countUnanswered(); }

 private:
  using ChargePtr = Charges::Ptr;
  // ---- From the request to the service ----
  bool StartPay(int requestCode, int itemId, int nums, ChargeType, const CallBack_Void_BII&);
  // These three functions always return false, so that callers can write `return reject(…);`.
  bool reject(int requestCode, const CallBack_Void_BII&);
  bool rejectAsBusy(const CallBack_Void_BII&);
  bool rejectAsUnavailable(const std::string& why, int requestCode, const CallBack_Void_BII&);
  bool start(const ChargePtr&);
  // These three functions return true if a screen takes over and decides whether the charge continues.
  bool deferToCurrencyScreen(const ChargePtr&, ItemID, int nums);
  bool deferToStartScreen(const ChargePtr&, const chargeConfig&);
  bool deferToSpecialUserScreen(const ChargePtr&, const chargeConfig&);
  bool needsSpecialConfirmation(const chargeConfig&);
  void offerMonthGift(const ChargePtr&, const ChargeConfigPtr&);
  void continueWithoutMonthGift(const ChargePtr&, const ChargeConfigPtr&);
  // Sends the charge as soon as the service is free.
  void send(const ChargePtr&, const std::optional<std::string>& largePaymentChannel = {});
  void sendNow(const ChargePtr&);
  // If it is unclear whether an earlier charge was paid, asks the player about it. Returns true if `next` must wait for
  // the reply.
  bool askAboutUnresolvedCharge(const ChargePtr& next);
  bool isServiceIdle() const { return !isSettling_ && charges_.isServiceIdle(); }
  void processQueuedRequest();
  Routine warnAfterTimeout(ChargePtr);
  void setPaymentInProgress(bool);
  // ---- Results ----
  void settleAtomically(const std::function<void()>& change);
  void settle(const ChargePtr&, int resultCode);
  bool SavePayRecord(const PayCharge&, bool isSuccess);
  void grantOrderedCharges(int chargeId, const std::vector<PayCharge>&);
  // Grants the goods of an order, including upgrades and server offers. These are normally granted by the code that
  // requested the charge, but its callback is lost when the game restarts.
  void grantGoods(const PayCharge&);
  void grantByChargeId(int chargeId, int count);  // used if only the charge ID is known
  Routine continueWhenAcknowledged();

  std::shared_ptr<OnPaymentCallBack> mPaymentCallBack;
  std::shared_ptr<OnCostCurrencyListener> mCostCurrencyCallback;
  std::shared_ptr<OnStartPayListener> mPayListener;
  std::shared_ptr<IOSInf> mIOSCallback;
  bool _isPlaying = false;  // see `isStartPaying`
  double lastPayTime = 0;   // value of `Time::realNow` when `_isPlaying` was last set to true
  int resultSubscription_ = 0;

  Charges charges_;
  ChargePtr lastCharge_;
  struct QueuedRequest {
    CallBack_Void_B callback;
    std::string scene;
  } queued_;  // the request that is waiting for the service; a newer one replaces it
  // Set while the service is being called, because the answer may arrive before the call returns.
  ChargePtr chargeBeingSent_;
  bool isSettling_ = false;
};

}  // namespace game
