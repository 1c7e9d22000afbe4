// Purchases with real money: every request ends in exactly one answer to whoever made it.
//
//   PaymentManager::instance->StartBuyItem(PayCodes::Store, int(ItemID::Coin), 3000,
//                                          [](bool isBought, int, int count) { … });      // 10000: the next larger pack
//
// What becomes of a charge, and whose an answer is, stands in Charges.h. Its goods, the totals and what its callback makes
// of them are stored together: a program that is killed has either all of it or still waits for the answer. What was paid
// and never answered the service tells at a later start, as orders (`SettleOrders`).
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
  static inline bool isInited = false;         // the records are loaded
  static inline CallBack_Void onResult;        // told once when they are
  static inline bool keepSpecialFunc = false;  // ask before charges, and those whom the operator calls special
  Ref<PaymentSDK> paymentSdk;                  // on the same object
  void onCreate() override;
  void onDestroy() override;
  void onProgramPause(bool) override { charges_.passTime(); }

  // ---- Requests. The callback gets: was it bought, the charge's id, how many; (false, -1, -1) if the service hasn't
  //      clearly said no: the player may have paid, or has just read why he isn't asked to. Things are in the
  //      inventory by then; a level is raised by whoever asked. ----
  void StartBuyItem(int requestCode, int itemId, int nums, const CallBack_Void_BII& callback);
  bool StartBuyItem(int requestCode, int itemId, int nums) { return StartBuyItem(requestCode, itemId, nums, {}), true; }
  bool StartUpgrade(int requestCode, int toLevel, int itemId, const CallBack_Void_BII& callback = {});
  bool StartOneUpgrade(int requestCode, int itemId, const CallBack_Void_BII& callback = {});  // to the highest level
  bool StartPayByTag(int requestCode, const std::string& tag, int nums, const CallBack_Void_BII& callback = {});
  void StartPayment(int chargeId, int requestCode, const CallBack_Void_BII& callback = {},
                    const std::string& offer = "");
  void StartLargePayment(int chargeId, const CallBack_Void_BII& callback, const std::string& channel);
  void StartLargePayment(const std::string& tag, const CallBack_Void_BII& callback, const std::string& channel);
  // The month gift, which brings what was wanted in its place as well.
  void StartInPlaceOf(const PayCharge& wanted, int chargeId, const CallBack_Void_BII& callback);
  bool HasLargeCharge(const std::string& tag);
  bool CheckCanPay() { return !isStartPaying(); }
  bool isStartPaying();  // for three seconds at most; what is asked for after them may still wait for its turn
  // False: the service is free. Else the callback hears when it is (true: ask again, if it is still wanted), or that
  // somebody else has asked since, or the player has left the scene (false).
  bool awaitTurn(const CallBack_Void_B& callback);
  void leaveLine();  // whoever waits there has given up
  // The player: an earlier payment is under way; what he presses for can't be bought.
  static void tellToWait();
  static void tellUnsold();

  // ---- Results ----
  // Request code, PaymentResultCode, charge id, and whether the goods are in the inventory already.
  Listeners<void(int, int, int, bool)> onPayResult;
  static inline Listeners<void(bool isSent, int chargeId)> OnPayTriggerEvent;  // (false, -1): a result has come
  static inline std::function<void(bool isRequest)> OnPayEvent;
  void OnPayHandleResult(int resultCode, int cid1, int _price);

  // Orders that were paid and never answered: {"charge id": how many}. Each is granted once, however often it is told.
  void SettleOrders(const std::string& orders);
  // Is asked first, and answers true for what it grants itself: the shop knows what its packs hold.
  static inline std::function<bool(int chargeId, int count)> grantOrder;

  // ---- The shop's screens ----
  void RegisterCallBack(std::shared_ptr<OnPaymentCallBack> listener) { mPaymentCallBack = std::move(listener); }
  void RegisterCostCurrencyCallback(std::shared_ptr<OnCostCurrencyListener> l) { mCostCurrencyCallback = std::move(l); }
  void SetPaymentListener(std::shared_ptr<OnStartPayListener> listener) { mPayListener = std::move(listener); }
  void RegisterIOSCallback(std::shared_ptr<IOSInf> listener) { mIOSCallback = std::move(listener); }
  bool IsNeedShowMonthGiftUI(float money);  // is the month gift offered before such a charge?
  bool ShowPriceInfoInPayConfirm() const;
  static void PrintOnTest(const std::string& message);  // an error line, for those who try things out
  // What was last asked for or settled.
  std::shared_ptr<const PayCharge> running() const { return running_; }
  // The same; none if it was only a charge's number.
  ChargeItemPtr getNearChargeItem() const { return running_ ? running_->item : nullptr; }
  std::optional<ChargeItemContent> getNearChargeItemContent() const;
  void OnCancel() override { OnCancel(PaymentResultCode::PAYMENT_NORESULT); }
  void OnCancel(int code);  // ends what was asked for last, unless the service has it already
  void OnConfirm() override;
  int outstanding() const { return charges_.open(); }  // for an answer

 private:
  using ChargePtr = Charges::Ptr;
  // From the request to the service
  bool StartPay(int requestCode, int itemId, int nums, ChargeType, const CallBack_Void_BII&);
  bool refuse(int requestCode, const CallBack_Void_BII&);
  bool refuseBusy(const CallBack_Void_BII&);
  bool refuseUnsold(const std::string& why, int requestCode, const CallBack_Void_BII&);
  bool confirmCurrency(const ChargePtr&, ItemID, int nums);
  bool start(const ChargePtr&);
  bool confirmStart(const ChargePtr&, const chargeConfig&);  // true: a screen goes on with it
  bool confirmSpecialUser(const ChargePtr&, const chargeConfig&);
  bool isSpecialUserAsked(const chargeConfig&);
  void offerMonthGift(const ChargePtr&, const ChargeConfigPtr&);
  void goOnWithoutMonthGift(const ChargePtr&, const ChargeConfigPtr&);
  void send(const ChargePtr&, const std::optional<std::string>& largeChannel = {});
  void handOver(const ChargePtr&);
  bool askAboutEarlier(const ChargePtr& next);  // true: the player has to say first whether he has paid for it
  bool isServiceFree() const { return !isSettling_ && charges_.isServiceFree(); }
  void callNext();
  Routine giveUp(ChargePtr);  // who hears nothing is told so, and lets the next one pass
  void setStartPaying(bool);
  // And back
  void settleTogether(const std::function<void()>& change);
  void settle(const ChargePtr&, int resultCode);
  bool SavePayRecord(const PayCharge&, bool isSuccess);
  void grantOrdered(int chargeId, const std::vector<PayCharge>&);
  void grantLost(const PayCharge&);            // whoever asked for it went with his process
  void grantByTable(int chargeId, int count);  // nothing is known but the charge's id
  Routine tellKnown();

  std::shared_ptr<OnPaymentCallBack> mPaymentCallBack;
  std::shared_ptr<OnCostCurrencyListener> mCostCurrencyCallback;
  std::shared_ptr<OnStartPayListener> mPayListener;
  std::shared_ptr<IOSInf> mIOSCallback;
  double lastPayTime = 0;
  bool _isPlaying = false;
  int resultHandler_ = 0;

  Charges charges_;
  ChargePtr running_;  // what was last asked for or settled
  struct Turn {
    CallBack_Void_B callback;
    std::string scene;
  } next_;            // at the service; whoever asks for more takes its place
  ChargePtr asking_;  // the service is being asked for it, and may answer at once
  bool isSettling_ = false;
};

}  // namespace game
