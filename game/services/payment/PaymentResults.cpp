// The second half of PaymentManager: sends charges to the payment service and settles them.
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "engine/data/Templates.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/NoticeUI.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIManager.h"

namespace game {

// Catches and logs exceptions, so that the rest of the payment is still processed if a listener or callback throws.
template <class F> static void callSafely(const char* action, const F& call) {
  try {
    call();
  } catch (...) { engine::Log::exception(action); }
}

// ---- Sending -------------------------------------------------------------------------------------------
void PaymentManager::send(const ChargePtr& charge, const std::optional<std::string>& largePaymentChannel) {
  if (charge->state != ChargeState::Asked) return;
  lastCharge_ = charge;
  charge->largePaymentChannel = largePaymentChannel;
  auto onDequeued = [this, charge](bool isFree) {
    if (isFree) return sendNow(charge);
    if (charge->end(false)) reject(charge->requestCode, charge->callback);
  };
  if (!queueIfBusy(onDequeued)) sendNow(charge);
}
void PaymentManager::sendNow(const ChargePtr& charge) {
  if (charge->state != ChargeState::Asked) return;
  bool hasMonthlyGift =
      MonthGiftManager::IsMonthGiftCharge(charge->chargeId) && MonthGiftManager::GetIsMonthGiftHasBuy();
  // The player may have bought the monthly gift since making this request. Don't sell it twice.
  if (hasMonthlyGift) return settle(charge, PaymentResultCode::PAYMENT_CANCEL);
  if (askAboutUnresolvedCharge(charge)) return;
  charges_.add(charge);
  bool isStored = Settings::flush();
  auto& channel = charge->largePaymentChannel;
  if (!channel) setPaymentInProgress(true);
  int id = charge->chargeId;
  auto before = std::exchange(chargeBeingSent_, charge);
  bool isSent = isStored && (channel ? paymentSdk->StartLargePayment(id, *channel) : paymentSdk->startPayment(id));
  chargeBeingSent_ = before;
  if (isSent) return void(startRoutine(warnAfterTimeout(charge)));
  charges_.remove(charge);
  settle(charge, PaymentResultCode::PAYMENT_FAILED);
  // When the service refuses a payment, it shows a message. This charge hasn't reached the service, so the game must
  // show one, unless a callback already has.
  if (!Replies::isAnnounced()) showUnavailable();
}
bool PaymentManager::askAboutUnresolvedCharge(const ChargePtr& next) {
  auto earlier = charges_.findUnresolvedCharge(*next);
  if (!earlier || !UIManager::instance) return false;
  auto onAnswer = [self = Ref(this), next, earlier](bool isUnpaid) {
    if (!self) return;
    bool isPaidMeanwhile = earlier->state == ChargeState::Paid && earlier->chargeId == next->chargeId;
    if (!isUnpaid || isPaidMeanwhile) return self->settle(next, PaymentResultCode::PAYMENT_CANCEL);
    if (self->charges_.findUnresolvedCharge(*next) == earlier)
      earlier->state = ChargeState::Overdue, earlier->isAmbiguous = false;
    self->send(next, next->largePaymentChannel);
  };
  std::string price = toString(earlier->money);
  NoticeUI::Show("上一笔支付还没有结果（" + price + "元）。如果已经付款，请不要重复购买，重新启动游戏后即可到账。",
                 "没有付款，继续", onAnswer, nullptr, false, UIManager::instance->priorityAbove(10));
  if (NoticeUI::instance) NoticeUI::instance->selectCloseButton();
  return true;
}
Routine PaymentManager::warnAfterTimeout(ChargePtr charge) {
  co_await realSeconds(Charges::timeout);
  if (charge->state == ChargeState::Waiting)
    PravikManager::ShowAlertTip("支付还没有结果。如果已经付款，\n商品最迟在重新启动游戏后到账");
  processQueuedRequest();
}

// ---- Waiting for the service ---------------------------------------------------------------------------
// Queues a request while an earlier payment is waiting for an answer or being settled. Only one request can be queued,
// so an older one is cancelled.
bool PaymentManager::queueIfBusy(const CallBack_Void_B& callback) {
  if (isServiceIdle()) return false;
  if (charges_.isAnyPending()) showPleaseWait();
  setPaymentInProgress(true);
  auto replaced = std::exchange(queued_, {callback, Scenes::currentName});
  if (replaced.callback) replaced.callback(false);
  return true;
}
void PaymentManager::cancelQueuedRequest() {
  if (auto next = std::exchange(queued_, {}); next.callback) next.callback(false);
}
void PaymentManager::processQueuedRequest() {
  if (!queued_.callback || !isServiceIdle()) return;
  setPaymentInProgress(false);
  auto next = std::exchange(queued_, {});
  callSafely("calling the callback of a queued payment request",
             [&] { next.callback(next.scene == Scenes::currentName); });
}
void PaymentManager::showPleaseWait() { PravikManager::ShowAlertTip("上一笔支付还在处理中，请稍候"); }
void PaymentManager::showUnavailable() { Replies::give(Reply::Refused, "暂时无法购买"); }

void PaymentManager::OnPayHandleResult(int resultCode, int cid1, int) {
  auto charge =
      chargeBeingSent_ ? chargeBeingSent_ : charges_.matchResponse(resultCode == PaymentResultCode::PAYMENT_SUCCESS);
  Log::d("OnPayHandleResult___" + std::to_string(resultCode) + "__" +
         (charge ? std::to_string(charge->requestCode) : "no charge") + "__" + std::to_string(cid1));
  if (!charge) return;
  settle(charge, resultCode);
}

// Calls `change` and stores everything that it changes in a single write, before the next charge is sent. If the
// program is killed before the write, the service doesn't know yet that its answer was received. It then reports the
// payment as an order the next time the game starts.
void PaymentManager::settleAtomically(const std::function<void()>& change) {
  bool isNested = std::exchange(isSettling_, true);
  callSafely("settling a payment", change);
  charges_.store();
  isSettling_ = isNested;
  if (!isNested) Settings::flush();
  processQueuedRequest();
  startRoutine(continueWhenAcknowledged());
}
Routine PaymentManager::continueWhenAcknowledged() {
  co_await realSeconds(Charges::acknowledgementDuration);
  charges_.forgetAcknowledged();
  processQueuedRequest();
}

void PaymentManager::settle(const ChargePtr& charge, int resultCode) {
  bool isPaid = resultCode == PaymentResultCode::PAYMENT_SUCCESS, isAdded = false;
  if (!charge->end(isPaid)) return;
  lastCharge_ = charge;
  if (isPaid) AccidentalTaps::noteChange();
  Replies::expectAnnouncement();
  settleAtomically([&] {
    callSafely("calling the payment trigger listeners", [&] {
      OnPayTriggerEvent.notify(false, -1);
      if (OnPayEvent) OnPayEvent(false);
    });
    callSafely("recording a payment", [&] {
      if (isPaid) SetPaySuccessTimes(charge->notedId);
      if (resultCode != PaymentResultCode::PAYMENT_CANCEL) isAdded = SavePayRecord(*charge, isPaid);
    });
    setPaymentInProgress(false);
    callSafely("calling the payment result listeners",
               [&] { onPayResult.notify(charge->requestCode, resultCode, charge->notedId, isAdded); });
    bool isKnown = resultCode != PaymentResultCode::PAYMENT_CANCEL && !charge->isAmbiguous;
    callSafely("calling the callback of a payment request", [&] {
      if (auto& callback = charge->callback)
        isKnown ? callback(isPaid, charge->notedId, charge->count) : callback(false, -1, -1);
    });
  });
  if (resultCode == PaymentResultCode::PAYMENT_OPERATORE_CANCEL && charge->money >= 1 && mPayListener &&
      paymentSdk->NeedShowSmallGiftPush())
    mPayListener->ShowLittleChargeGift();
}

bool PaymentManager::SavePayRecord(const PayCharge& charge, bool isSuccess) {
  checkCurDay();
  if (!isSuccess) return false;
  addPaidAmount(charge.money);
  for (auto& thing : charge.goods) ItemManager::instance->AddItem(thing.itemId, thing.nums);
  return !charge.goods.empty();
}

// ---- Orders --------------------------------------------------------------------------------------------
void PaymentManager::SettleOrders(const std::string& orders) {
  Json all = Json::parse(orders);
  if (!all.isObject()) return;
  settleAtomically([&] {
    std::map<int, std::vector<PayCharge>> paid;  // by charge ID
    for (auto& key : all.keys()) {
      int chargeId = 0, count = 0;
      if (!readText(chargeId, key) || !readText(count, all[key].toText())) continue;
      for (auto& charge : charges_.matchOrders(chargeId, count)) {
        paid[charge->chargeId].push_back(*charge);
        for (auto& wanted : charge->inPlaceOf) paid[wanted.chargeId].push_back(wanted);
      }
    }
    for (auto& [chargeId, charges] : paid) grantOrderedCharges(chargeId, charges);
  });
}

void PaymentManager::grantOrderedCharges(int chargeId, const std::vector<PayCharge>& charges) {
  int standardCount = 0;
  for (auto& charge : charges) {
    auto record = getChargeItem(charge.notedId);
    addSuccessfulPayments(charge.notedId, charge.number);
    addPaidAmount(float(charge.number) * (record ? record->money : charge.money));
    charge.hasCustomGoods() ? grantGoods(charge) : void(standardCount += charge.number);
  }
  bool isDone = false;
  if (standardCount)
    callSafely("granting an order", [&] { isDone = grantOrder && grantOrder(chargeId, standardCount); });
  for (auto& charge : charges)
    if (!isDone && !charge.hasCustomGoods()) grantGoods(charge);
}

static void giveItem(int itemId, int count) {
  Replies::expectAnnouncement();
  ItemManager::instance->AddItem(itemId, count);
  Replies::announceIfNeeded("恭喜您获得 " + ItemManager::instance->GetItem(itemId)->name + " X" +
                            std::to_string(count));
}
static void upgradeItem(int itemId, int level) {
  auto item = ItemManager::instance->GetItem(itemId);
  if (item->Level() >= level) return;
  Replies::expectAnnouncement();
  ItemManager::instance->UpgradeItemTo(itemId, level);
  Replies::announceIfNeeded(item->name + "升级成功");
}
void PaymentManager::grantGoods(const PayCharge& charge) {
  if (!charge.offer.empty()) return PravikSDK::ParseReward(charge.offer);
  for (auto& thing : charge.goods) giveItem(thing.itemId, thing.nums);
  if (charge.raisedItem) upgradeItem(charge.raisedItem, charge.level);
  if (charge.goods.empty() && !charge.raisedItem) grantByChargeId(charge.chargeId, charge.number);
}
void PaymentManager::grantByChargeId(int chargeId, int count) {
  if (MonthGiftManager::IsMonthGiftCharge(chargeId)) return MonthGiftManager::Subscribe();
  auto item = findItemByCharge(chargeId);
  auto type = item ? ChargeType(item->type) : ChargeType::NONE;
  bool isPack = type == ChargeType::MULTIPLE;
  if (!isPack && type != ChargeType::ITEM)
    return engine::Log::error("can't grant the order for charge " + std::to_string(chargeId) +
                              ": its goods are unknown");
  for (auto& entry : item->content)
    if (isPack || entry.chargeId == chargeId)
      giveItem(isPack ? entry.itemId : item->itemId, int(std::min<int64_t>(int64_t(entry.nums) * count, INT32_MAX)));
}

}  // namespace game
