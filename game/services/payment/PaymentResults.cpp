// How the payment flow hands charges over to the service, and settles them.
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

// One who throws must not keep the others from hearing of a payment.
template <class F> static void tell(const char* what, const F& call) {
  try {
    call();
  } catch (...) { engine::Log::exception(what); }
}

// ---- To the service and back ---------------------------------------------------------------------------
void PaymentManager::send(const ChargePtr& charge, const std::optional<std::string>& largeChannel) {
  if (charge->state != ChargeState::Asked) return;
  running_ = charge;
  charge->largeChannel = largeChannel;
  auto passedOver = std::exchange(next_, charge);
  if (passedOver && passedOver != charge && passedOver->end(false))
    refuse(passedOver->requestCode, passedOver->callback);
  handOver();
}
// What is asked for while something is settled goes to the service once all of that is stored.
void PaymentManager::handOver() {
  if (isSettling_) return;
  bool isNext = next_ && next_->state == ChargeState::Asked && charges_.isServiceFree();
  auto charge = isNext ? std::exchange(next_, nullptr) : nullptr;
  if (charge) charges_.add(charge);
  bool isStored = Settings::flush();
  if (!charge) return;
  auto& channel = charge->largeChannel;
  if (!channel) setStartPaying(true);
  int id = charge->chargeId;
  auto before = std::exchange(asking_, charge);
  bool isAsked = isStored && (channel ? paymentSdk->StartLargePayment(id, *channel) : paymentSdk->startPayment(id));
  asking_ = before;
  if (isAsked) return void(startRoutine(giveUp()));
  charges_.remove(charge);
  settle(charge, PaymentResultCode::PAYMENT_FAILED);
}
Routine PaymentManager::giveUp() {
  co_await realSeconds(Charges::patience);
  handOver();
}

void PaymentManager::OnPayHandleResult(int resultCode, int cid1, int) {
  auto charge = asking_ ? asking_ : charges_.answered(resultCode == PaymentResultCode::PAYMENT_SUCCESS);
  Log::d("OnPayHandleResult___" + std::to_string(resultCode) + "__" +
         (charge ? std::to_string(charge->requestCode) : "nobody waits") + "__" + std::to_string(cid1));
  if (!charge) return;
  settle(charge, resultCode);
}

// All of it is stored together, before anything else goes to the service, and before that forgets what it has answered.
void PaymentManager::settleTogether(const std::function<void()>& change) {
  bool isWithin = std::exchange(isSettling_, true);
  tell("a payment's end", change);
  charges_.store();
  isSettling_ = isWithin;
  handOver();
  startRoutine(tellKnown());
}
Routine PaymentManager::tellKnown() {
  co_await realSeconds(Charges::untilItKnows);
  charges_.serviceKnows();
  handOver();
}

void PaymentManager::settle(const ChargePtr& charge, int resultCode) {
  bool isPaid = resultCode == PaymentResultCode::PAYMENT_SUCCESS, isAdded = false;
  if (!charge->end(isPaid)) return;
  running_ = charge;
  settleTogether([&] {
    tell("who listens for a payment's end", [&] {
      OnPayTriggerEvent.tell(false, -1);
      if (OnPayEvent) OnPayEvent(false);
    });
    tell("the records of a payment", [&] {
      if (isPaid) SetPaySuccessTimes(charge->notedId);
      if (resultCode != PaymentResultCode::PAYMENT_CANCEL) isAdded = SavePayRecord(*charge, isPaid);
    });
    setStartPaying(false);
    tell("who listens for payments",
         [&] { onPayResult.tell(charge->requestCode, resultCode, charge->notedId, isAdded); });
    tell("who asked for a payment", [&] {
      if (charge->callback) charge->callback(isPaid, charge->notedId, charge->count);
    });
  });
  if (resultCode == PaymentResultCode::PAYMENT_OPERATORE_CANCEL && charge->money >= 1 && mPayListener &&
      paymentSdk->NeedShowSmallGiftPush())
    mPayListener->ShowLittleChargeGift();
}

bool PaymentManager::SavePayRecord(const PayCharge& charge, bool isSuccess) {
  checkCurDay();
  if (!isSuccess) return false;
  addPaid(charge.money);
  for (auto& thing : charge.goods) ItemManager::instance->AddItem(thing.itemId, thing.nums);
  return !charge.goods.empty();
}

// ---- Orders --------------------------------------------------------------------------------------------
void PaymentManager::SettleOrders(const std::string& orders) {
  Json all = Json::parse(orders);
  if (!all.isObject()) return;
  settleTogether([&] {
    std::map<int, std::vector<PayCharge>> paid;  // by id
    for (auto& key : all.keys()) {
      int chargeId = 0, count = 0;
      if (!readText(chargeId, key) || !readText(count, all[key].text())) continue;
      for (auto& charge : charges_.ordered(chargeId, count)) {
        paid[charge->chargeId].push_back(*charge);
        for (auto& wanted : charge->inPlaceOf) paid[wanted.chargeId].push_back(wanted);
      }
    }
    for (auto& [chargeId, charges] : paid) grantOrdered(chargeId, charges);
  });
}

void PaymentManager::grantOrdered(int chargeId, const std::vector<PayCharge>& charges) {
  int unspecific = 0;
  for (auto& charge : charges) {
    auto record = getChargeItem(charge.notedId);
    addSuccesses(charge.notedId, charge.number);
    addPaid(float(charge.number) * (record ? record->money : charge.money));
    // What was to be raised, or what the server offered, only its charge knows.
    charge.isSpecific() ? grantLost(charge) : void(unspecific += charge.number);
  }
  bool isDone = false;
  if (unspecific) tell("who grants orders", [&] { isDone = grantOrder && grantOrder(chargeId, unspecific); });
  for (auto& charge : charges)
    if (!isDone && !charge.isSpecific()) grantLost(charge);
}

void PaymentManager::grantLost(const PayCharge& charge) {
  if (!charge.offer.empty()) return PravikSDK::ParseReward(charge.offer);
  auto items = ItemManager::instance;
  for (auto& thing : charge.goods) items->AddItem(thing.itemId, thing.nums);
  if (charge.raisedItem && items->GetItem(charge.raisedItem)->Level() < charge.level)
    items->UpgradeItemTo(charge.raisedItem, charge.level);
  if (charge.goods.empty() && !charge.raisedItem) grantByTable(charge.chargeId, charge.number);
}
void PaymentManager::grantByTable(int chargeId, int count) {
  if (MonthGiftManager::IsMonthGiftCharge(chargeId)) return MonthGiftManager::Subscribe();
  auto item = findChargeItemOf(chargeId);
  auto type = item ? ChargeType(item->type) : ChargeType::NONE;
  bool isPack = type == ChargeType::MULTIPLE;
  if (!isPack && type != ChargeType::ITEM)
    return engine::Log::error("nobody knows what the lost charge " + std::to_string(chargeId) + " was for");
  for (auto& entry : item->content)
    if (isPack || entry.chargeId == chargeId)
      ItemManager::instance->AddItem(isPack ? entry.itemId : item->itemId,
                                     int(std::min<int64_t>(int64_t(entry.nums) * count, INT32_MAX)));
}

}  // namespace game
