#include "game/services/payment/MonthGiftManager.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/interface/Label.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/services/centre/ServerData.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/framework/Replies.h"

namespace game {

REGISTER(MonthGiftManager)

namespace {

using Type = MonthGiftTypeEnum;
using Status = MonthGiftStatusType;
constexpr const char *claimedCountKey = "monty_gift_get_total_count", *priceKey = "__month_gift_price_type_",
                     *serverKey = "_monty_vip_values__", *lastDayKey = "monty_gift_last_get_day";

std::vector<Ref<SceneObject>> monthGiftBtns;
std::vector<Ref<Label>> monthGiftBtnTexts;

// Each carrier has its own monthly gift, so the keys of the stored settings begin with the carrier's name.
std::string keyOf(Type type, const std::string& key) { return toString(type) + key; }
std::string key(const std::string& key) { return keyOf(MonthGiftManager::MonthGiftType(), key); }

std::string claimedTodayKey() { return "monty_gift_set_get_day" + DateUtil::DayKey(); }
int claimedCount() { return PlayerUtils::GetInt(key(claimedCountKey), -1); }

void refreshTexts() {
  std::erase_if(monthGiftBtnTexts, [](auto& label) { return !label; });
  if (monthGiftBtnTexts.empty()) return;
  auto status = MonthGiftManager::MonthGiftStatus();
  for (auto& label : monthGiftBtnTexts) label->text = status == Status::未订购 ? "立即订购" : toString(status);
}
void refreshButtons() {
  std::erase_if(monthGiftBtns, [](auto& button) { return !button; });
  if (monthGiftBtns.empty()) return;
  bool isOffered = MonthGiftManager::GetHasMonthGift();
  for (auto& button : monthGiftBtns) button->setActive(isOffered);
}

template <class T> void addUnique(std::vector<Ref<T>>& widgets, const Ref<T>& widget) {
  if (widget && std::find(widgets.begin(), widgets.end(), widget) == widgets.end()) widgets.push_back(widget);
}

void recordGiftClaim() {
  PlayerUtils::Save(key(claimedCountKey), std::max(0, claimedCount()) + 1);
  PlayerUtils::Save(key(lastDayKey), DateUtil::ConvertToString(DateUtil::Now()));
  PlayerUtils::Save(key(claimedTodayKey()), 1);
}

}  // namespace

void MonthGiftManager::Initialize(MonthGiftResult onReward,
                                  std::function<void(const MonthGiftCallbackParam&)> onOffer) {
  OnMonthGiftRewardCallback = std::move(onReward);
  OnMonthGiftUIShowCallback = std::move(onOffer);
}

// ---- The player's monthly gift -------------------------------------------------------------------------
Type MonthGiftManager::MonthGiftType() {
  auto sdk = PaymentManager::instance ? PaymentManager::instance->paymentSdk : nullptr;
  if (!sdk) return Type::无;
  // Carriers' distribution channels don't sell each other's monthly gifts, and the channel CMMM sells none at all.
  auto channel = GameDataManager::getCurrentChannel();
  auto isNoneOf = [&](std::initializer_list<GameChannel> others) {
    return std::find(others.begin(), others.end(), channel) == others.end();
  };
  using enum GameChannel;
  if (sdk->isCTCard() && isNoneOf({CM, CU, CMMM})) return Type::电信;
  if (sdk->isCUCard() && isNoneOf({CM, CX, CMMM})) return Type::联通;
  if (sdk->IsCMUser() && isNoneOf({CX, CU, CMMM})) return Type::移动;
  return Type::无;
}

Status MonthGiftManager::MonthGiftStatus() {
  constexpr int month = 31;
  int taken = claimedCount();
  bool isRenewedByCarrier = MonthGiftType() == Type::联通 || MonthGiftType() == Type::移动;
  if (taken <= 0 || (!isRenewedByCarrier && taken >= month)) {
    auto payment = PaymentManager::instance;
    if (!payment || !payment->paymentSdk->MonthlyStatus()) return Status::未订购;
    PlayerUtils::Save(key(claimedCountKey), 0);
  }
  if (AlreadyBuyMontyGiftPriceType() >= 0)
    return PlayerUtils::GetInt(key(claimedTodayKey()), 0) == 1 ? Status::已领取 : Status::可领取;
  Log::d("本地判断为已订购，经过服务器验证改成未订购");
  return Status::未订购;
}

bool MonthGiftManager::GetHasMonthGift() {
  auto type = MonthGiftType();
  if (type == Type::无) return false;
  if (type != Type::电信 && !ServerData::GetBoolParam("IsShowCMMonthlyGift", false) && !GetIsMonthGiftHasBuy())
    return false;
  return GetMonthGiftChargeId(type, -1) > 0;
}

int MonthGiftManager::GetMonthGiftGetTimes() {
  return GetIsMonthGiftHasBuy() ? std::max(0, claimedCount()) : claimedCount();
}
DateTime MonthGiftManager::LastMonthGiftGetTime() {
  DateTime last = DateUtil::ConvertToDateTime(PlayerUtils::GetString(key(lastDayKey), ""));
  return last == DateUtil::earliest ? DateUtil::Now() - std::chrono::days(2) : last;
}
void MonthGiftManager::SetMonthGiftHasGetTimes(Type type, int count) {
  PlayerUtils::Save(keyOf(type, claimedCountKey), count);
}

int MonthGiftManager::MonthGiftPriceUse() {
  int bought = AlreadyBuyMontyGiftPriceType();
  if (bought >= 0 && GetIsMonthGiftHasBuy()) return bought;
  return std::max(0, ServerData::GetIntParam("MonthGiftPriceUse", -1));
}
int MonthGiftManager::AlreadyBuyMontyGiftPriceType() { return PlayerUtils::GetInt(key(priceKey), -1); }
void MonthGiftManager::SetAlreadyBuyMontyGiftPriceType(int priceIndex) {
  PlayerUtils::Save(key(priceKey), priceIndex);
  if (priceIndex < 0) PlayerUtils::Save(key(claimedCountKey), -1);
}
int MonthGiftManager::VIPStatusFromServer() { return PlayerUtils::GetInt(key(serverKey), -1); }
void MonthGiftManager::SetVIPStatusFromServer(int status) { PlayerUtils::Save(key(serverKey), status); }

// ---- Charge IDs ----------------------------------------------------------------------------------------
void MonthGiftManager::SetMonthGiftChargeId(Type type, int chargeId) { chargeIdMaps[type].push_back(chargeId); }
void MonthGiftManager::SetMonthGiftChargeId(Type type, std::vector<int> chargeIds) {
  chargeIdMaps[type] = std::move(chargeIds);
}
int MonthGiftManager::GetMonthGiftChargeId(Type type, int priceIndex) {
  auto found = chargeIdMaps.find(type);
  if (found == chargeIdMaps.end() || found->second.empty()) return -1;
  if (priceIndex < 0) priceIndex = MonthGiftPriceUse();
  return found->second[std::min(size_t(priceIndex), found->second.size() - 1)];
}
bool MonthGiftManager::IsMonthGiftCharge(int chargeId) {
  return std::any_of(chargeIdMaps.begin(), chargeIdMaps.end(), [&](auto& entry) {
    return std::find(entry.second.begin(), entry.second.end(), chargeId) != entry.second.end();
  });
}

// ---- The button ----------------------------------------------------------------------------------------
static void notify(const MonthGiftResult& reward, const MonthGiftResult& callback, bool isSuccess, bool isBought) {
  if (isSuccess && reward) {
    recordGiftClaim();
    refreshTexts();
  }
  if (reward) reward(isSuccess, isBought);
  if (callback) callback(isSuccess, isBought);
}

void MonthGiftManager::Subscribe(const MonthGiftResult& callback) {
  auto reward = OnMonthGiftRewardCallback;
  SetAlreadyBuyMontyGiftPriceType(MonthGiftPriceUse());
  SetVIPStatusFromServer(1);
  // The number of claimed gifts must not stay at 0, because `MonthGiftStatus` would then rely on the payment service,
  // which doesn't report monthly gifts. If there is a reward callback, `notify` increases the number to 1.
  SetMonthGiftHasGetTimes(MonthGiftType(), reward ? 0 : 1);
  notify(reward, callback, true, true);
  TablesEvent::publish();  // packs that showed the price of the monthly gift now show their own
}

void MonthGiftManager::OnBuyMonthGiftButtonClick(const MonthGiftResult& callback, const PayCharge* wanted) {
  auto reward = OnMonthGiftRewardCallback;
  auto status = MonthGiftStatus();
  if (status == Status::可领取) return notify(reward, callback, true, false);
  if (status == Status::已领取) {
    Replies::give(Reply::Refused, "今天已经领取过了");
    return notify(reward, callback, false, false);
  }
  if (!PaymentSDK::isHaveInternet()) {
    Replies::give(Reply::Refused, "网络未连接，无法进行购买");
    return notify(reward, callback, false, true);
  }
  int chargeId = GetMonthGiftChargeId(MonthGiftType(), -1);
  auto onPaymentResult = [=](bool isPaid, int charge, int) {
    bool isRefused = charge != -1;  // -1 means that the player may have paid, or already knows why there was no payment
    isPaid ? Subscribe(callback) : notify(reward, callback, false, isRefused);
  };
  auto& payment = *PaymentManager::instance;
  wanted ? payment.StartPaymentInPlaceOf(*wanted, chargeId, onPaymentResult)
         : payment.StartPayment(chargeId, PayCodes::None, onPaymentResult);
}

// ---- Widgets -------------------------------------------------------------------------------------------
void MonthGiftManager::AddMonthGiftUIButton(Ref<SceneObject> button) {
  addUnique(monthGiftBtns, button);
  refreshButtons();
}
void MonthGiftManager::RemoveMonthGiftUIButton(Ref<SceneObject> button) { std::erase(monthGiftBtns, button); }
void MonthGiftManager::AddMonthGiftUIText(Ref<Label> label) {
  addUnique(monthGiftBtnTexts, label);
  refreshTexts();
}
void MonthGiftManager::RemoveMonthGiftUIText(Ref<Label> label) { std::erase(monthGiftBtnTexts, label); }

// ---- For the payment flow ------------------------------------------------------------------------------
void MonthGiftManager::CallGameMonthUI(const MonthGiftCallbackParam& offer) {
  if (OnMonthGiftUIShowCallback) OnMonthGiftUIShowCallback(offer);
}
void MonthGiftManager::Register_CancelMontyCharge_ConfirmOriCharge_Callback(
    std::function<void(const MonthGiftCallOriChargeParam&)> callback) {
  mCallOriChargeCallback = std::move(callback);
}
void MonthGiftManager::CallBuyOriChargeConfirm(int reqCode, Type type, const chargeConfig& wanted,
                                               const chargeConfig& month, const CallBack_Void_B& callback) {
  mCallOriChargeCallback ? mCallOriChargeCallback({reqCode, wanted, month, type, callback}) : callback(true);
}

}  // namespace game
