// How the payment flow settles charges, and what it keeps of them over a restart.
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

static constexpr const char *chargesKey = "___sentCharges", *answeredKey = "___answeredCharges";

// One who throws must not keep the others from hearing of a payment.
template <class F> static void tell(const char* what, const F& call) {
  try {
    call();
  } catch (...) { engine::Log::exception(what); }
}

// ---- To the service and back ---------------------------------------------------------------------------
void PaymentManager::send(const ChargePtr& charge, const std::optional<std::string>& largeChannel) {
  if (charge->isSettled || std::exchange(charge->isSent, true)) return;
  running_ = charge;
  sent_.push_back(charge);
  storeCharges();
  toSend_.push_back([=, this] {
    int id = charge->chargeId;
    bool isAsked = largeChannel ? paymentSdk->StartLargePayment(id, *largeChannel) : paymentSdk->startPayment(id);
    if (!isAsked) return settle(charge, PaymentResultCode::PAYMENT_FAILED);
    if (answeredBefore_.empty()) return;
    answeredBefore_.clear();  // by now it has told its old orders
    storeCharges();
  });
  sendWaiting();
}
void PaymentManager::sendWaiting() {
  while (!settling_ && !toSend_.empty()) {
    auto next = std::move(toSend_.front());
    toSend_.pop_front();
    next();
  }
}

// What is asked for meanwhile goes to the service once this is stored, so that no answer can come before.
void PaymentManager::storeTogether(const std::function<void()>& change) {
  ++settling_;
  {
    Settings::Together stored;
    tell("a payment's end", change);
  }
  --settling_;
  sendWaiting();
}

void PaymentManager::OnPayHandleResult(int resultCode, int cid1, int) {
  if (sent_.empty())
    return engine::Log::info("a payment's result " + std::to_string(resultCode) + " that nobody waits for");
  Log::d("OnPayHandleResult___" + std::to_string(resultCode) + "__" + std::to_string(sent_.front()->requestCode) +
         "__" + std::to_string(cid1));
  settle(ChargePtr(sent_.front()), resultCode);
}

void PaymentManager::settle(const ChargePtr& charge, int resultCode) {
  if (std::exchange(charge->isSettled, true)) return;
  bool isPaid = resultCode == PaymentResultCode::PAYMENT_SUCCESS, isAdded = false;
  running_ = charge;
  storeTogether([&] {
    std::erase(sent_, charge);
    if (isPaid && charge->isSent) noteAnswered(charge->chargeId, 1);
    storeCharges();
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
  storeTogether([&] {
    for (auto& key : all.keys()) {
      int chargeId = 0, count = 0;
      if (readText(chargeId, key) && readText(count, all[key].text()) && count > 0) settleOrder(chargeId, count);
    }
  });
}

static int takeFrom(std::map<int, int>& counts, int id, int wanted) {
  auto found = counts.find(id);
  if (found == counts.end()) return 0;
  int taken = std::min(wanted, found->second);
  if (!(found->second -= taken)) counts.erase(found);
  return taken;
}

void PaymentManager::settleOrder(int chargeId, int count) {
  int& told = told_[chargeId];
  int isNew = std::max(0, count - told);
  told += isNew;
  int unknown = isNew - takeFrom(answeredBefore_, chargeId, isNew);
  noteAnswered(chargeId, isNew);
  std::vector<ChargePtr> lost;
  std::erase_if(kept_, [&](auto& charge) {
    bool isIt = unknown > 0 && charge->chargeId == chargeId;
    if (isIt) lost.push_back(charge), --unknown;
    return isIt;
  });
  storeCharges();
  int granted = int(lost.size()) + unknown;
  if (!granted) return;

  auto record = getChargeItem(chargeId);
  addSuccesses(chargeId, granted);
  addPaid(float(unknown) * (record ? record->money : 0));
  for (auto& charge : lost) addPaid(charge->money);
  // What was to be raised, or what the server offered, only its charge knows.
  granted -= int(std::erase_if(lost, [&](auto& charge) {
    bool isKnown = charge->raisedItem || !charge->offer.empty();
    if (isKnown) grantLost(*charge);
    return isKnown;
  }));
  if (!granted) return;
  bool isDone = false;
  tell("who grants orders", [&] { isDone = grantOrder && grantOrder(chargeId, granted); });
  if (isDone) return;
  for (auto& charge : lost) grantLost(*charge);
  if (unknown) grantByTable(chargeId, unknown);
}

void PaymentManager::grantLost(const PayCharge& charge) {
  if (!charge.offer.empty()) return PravikSDK::ParseReward(charge.offer);
  auto items = ItemManager::instance;
  for (auto& thing : charge.goods) items->AddItem(thing.itemId, thing.nums);
  if (charge.raisedItem && items->GetItem(charge.raisedItem)->Level() < charge.level)
    items->UpgradeItemTo(charge.raisedItem, charge.level);
  if (charge.goods.empty() && !charge.raisedItem) grantByTable(charge.chargeId, 1);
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

// ---- What outlives the process -------------------------------------------------------------------------
// The service may die with the game before it knows that its answer was heard. Then it tells of the order at the next
// start.
void PaymentManager::noteAnswered(int chargeId, int count) {
  constexpr double untilItKnows = 0.05;
  answered_[chargeId] += count;
  cancelCalls("forgetAnswered");
  callLater("forgetAnswered", untilItKnows);
}
void PaymentManager::forgetAnswered() {
  answered_.clear();
  storeCharges();
}

void PaymentManager::storeCharges() {
  constexpr size_t most = 50;  // those beyond it were hardly paid, and if they were, the table tells what for
  while (kept_.size() > most) kept_.pop_front();
  std::vector<PayCharge> charges;
  for (auto* list : {&kept_, &sent_})
    for (auto& charge : *list) charges.push_back(*charge);
  auto all = answeredBefore_;
  for (auto [id, count] : answered_) all[id] += count;
  Json answered = Json::object();
  for (auto [id, count] : all) answered.set(std::to_string(id), count);
  Settings::Together stored;
  PlayerUtils::Save(chargesKey, toJson(*typeOf<std::vector<PayCharge>>(), &charges).write());
  PlayerUtils::Save(answeredKey, answered.write());
}
void PaymentManager::readCharges() {
  std::vector<PayCharge> charges;
  fromJson(*typeOf<std::vector<PayCharge>>(), &charges, Json::parse(PlayerUtils::GetString(chargesKey, "[]")));
  for (auto& charge : charges) kept_.push_back(std::make_shared<PayCharge>(charge));
  Json answered = Json::parse(PlayerUtils::GetString(answeredKey, "{}"));
  for (auto& key : answered.keys())
    if (int id = 0; readText(id, key)) answeredBefore_[id] = answered[key].whole();
}

}  // namespace game
