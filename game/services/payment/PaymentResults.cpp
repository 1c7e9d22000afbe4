// How the payment flow hands charges over to the service, and settles them.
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
#include "game/ui/framework/NoticeUI.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIManager.h"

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
  auto goOn = [this, charge](bool isItsTurn) {
    if (isItsTurn) return handOver(charge);
    if (charge->end(false)) refuse(charge->requestCode, charge->callback);
  };
  if (!awaitTurn(goOn)) handOver(charge);
}
void PaymentManager::handOver(const ChargePtr& charge) {
  if (charge->state != ChargeState::Asked) return;
  bool hasMonthGift = MonthGiftManager::IsMonthGiftCharge(charge->chargeId) && MonthGiftManager::GetIsMonthGiftHasBuy();
  if (hasMonthGift) return settle(charge, PaymentResultCode::PAYMENT_CANCEL);  // since he has asked for it
  if (askAboutEarlier(charge)) return;
  charges_.add(charge);
  bool isStored = Settings::flush();
  auto& channel = charge->largeChannel;
  if (!channel) setStartPaying(true);
  int id = charge->chargeId;
  auto before = std::exchange(asking_, charge);
  bool isAsked = isStored && (channel ? paymentSdk->StartLargePayment(id, *channel) : paymentSdk->startPayment(id));
  asking_ = before;
  if (isAsked) return void(startRoutine(giveUp(charge)));
  charges_.remove(charge);
  settle(charge, PaymentResultCode::PAYMENT_FAILED);
  if (!Replies::isTold()) tellUnsold();  // other refusals the service explains itself
}
bool PaymentManager::askAboutEarlier(const ChargePtr& next) {
  auto earlier = charges_.unanswered(*next);
  if (!earlier || !UIManager::instance) return false;
  auto answered = [self = Ref(this), next, earlier](bool isUnpaid) {
    if (!self) return;
    bool hasCome = earlier->state == ChargeState::Paid && earlier->chargeId == next->chargeId;  // meanwhile
    if (!isUnpaid || hasCome) return self->settle(next, PaymentResultCode::PAYMENT_CANCEL);
    if (self->charges_.unanswered(*next) == earlier) earlier->state = ChargeState::Overdue, earlier->isDoubted = false;
    self->send(next, next->largeChannel);
  };
  std::string price = writeText(earlier->money);
  NoticeUI::Show("上一笔支付还没有结果（" + price + "元）。如果已经付款，请不要重复购买，重新启动游戏后即可到账。",
                 "没有付款，继续", answered, nullptr, false, UIManager::instance->depthAbove(10));
  if (NoticeUI::instance) NoticeUI::instance->preferClose();
  return true;
}
Routine PaymentManager::giveUp(ChargePtr charge) {
  co_await realSeconds(Charges::patience);
  if (charge->state == ChargeState::Waiting)
    PravikManager::ShowAlertTip("支付还没有结果。如果已经付款，\n商品最迟在重新启动游戏后到账");
  callNext();
}

// ---- The line before it --------------------------------------------------------------------------------
// What is asked for while something is settled goes to the service once all of that is stored.
bool PaymentManager::awaitTurn(const CallBack_Void_B& callback) {
  if (isServiceFree()) return false;
  if (charges_.isAnyAwaited()) tellToWait();
  setStartPaying(true);
  auto passedOver = std::exchange(next_, {callback, Scenes::currentName});
  if (passedOver.callback) passedOver.callback(false);
  return true;
}
void PaymentManager::leaveLine() {
  if (auto next = std::exchange(next_, {}); next.callback) next.callback(false);
}
void PaymentManager::callNext() {
  if (!next_.callback || !isServiceFree()) return;
  setStartPaying(false);
  auto next = std::exchange(next_, {});
  tell("who waited for the payment service", [&] { next.callback(next.scene == Scenes::currentName); });
}
void PaymentManager::tellToWait() { PravikManager::ShowAlertTip("上一笔支付还在处理中，请稍候"); }
void PaymentManager::tellUnsold() { Replies::give(Reply::Refused, "暂时无法购买"); }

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
  if (!isWithin) Settings::flush();
  callNext();
  startRoutine(tellKnown());
}
Routine PaymentManager::tellKnown() {
  co_await realSeconds(Charges::untilItKnows);
  charges_.serviceKnows();
  callNext();
}

void PaymentManager::settle(const ChargePtr& charge, int resultCode) {
  bool isPaid = resultCode == PaymentResultCode::PAYMENT_SUCCESS, isAdded = false;
  if (!charge->end(isPaid)) return;
  running_ = charge;
  Replies::beginNews();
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
    bool isKnown = resultCode != PaymentResultCode::PAYMENT_CANCEL && !charge->isDoubted;
    tell("who asked for a payment", [&] {
      if (auto& answer = charge->callback)
        isKnown ? answer(isPaid, charge->notedId, charge->count) : answer(false, -1, -1);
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

static void giveLost(int itemId, int count) {
  Replies::beginNews();
  ItemManager::instance->AddItem(itemId, count);
  Replies::tellUnlessTold("恭喜您获得 " + ItemManager::instance->GetItem(itemId)->name + " X" + std::to_string(count));
}
static void raiseLost(int itemId, int level) {
  auto item = ItemManager::instance->GetItem(itemId);
  if (item->Level() >= level) return;
  Replies::beginNews();
  ItemManager::instance->UpgradeItemTo(itemId, level);
  Replies::tellUnlessTold(item->name + "升级成功");
}
void PaymentManager::grantLost(const PayCharge& charge) {
  if (!charge.offer.empty()) return PravikSDK::ParseReward(charge.offer);
  for (auto& thing : charge.goods) giveLost(thing.itemId, thing.nums);
  if (charge.raisedItem) raiseLost(charge.raisedItem, charge.level);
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
      giveLost(isPack ? entry.itemId : item->itemId, int(std::min<int64_t>(int64_t(entry.nums) * count, INT32_MAX)));
}

}  // namespace game
