#include "game/services/payment/PaymentManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/utility/Consent.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/centre/ServerData.h"
#include "game/services/channel/QBZSDK.h"
#include "game/services/payment/JavaInterface.h"
#include "game/services/payment/MonthGiftManager.h"

namespace game {

REGISTER(PaymentManager)

void PaymentManager::onCreate() {
  GameDataManager::Initialize();
  // Makes the SDKManager set `Channel_ScriptDefineSymbol`, which is needed to choose the variants of the price tables.
  if (auto sdk = SDKManager::Instance()) sdk->Empty();
  instance = this;
  resultSubscription_ = JavaInterface::OnPayResultHandle.subscribe([self = Ref(this)](int code, int charge, int price) {
    if (self) self->OnPayHandleResult(code, charge, price);
  });
  if (!JavaInterface::self) SceneObject::create(JavaInterface::objectName)->add<JavaInterface>();
  charges_.read();
  paymentSdk = object().getOrAdd<PaymentSDK>();
  paymentSdk->initPaymentSDK({});
  Consent::nowAndWhenGiven([self = Ref(this)] { self->Initialize(self->paymentSdk->GetPhoneCardSymbol()); });
  LoadPayLog();
  QBZSDK::SetOnQBZMissOrder(this, [this](const std::string& orders) { SettleOrders(orders); });
  isInited = true;
  // This must come last, because the callback starts the game centre, which may throw.
  if (auto callback = std::exchange(onResult, {})) callback();
}
void PaymentManager::onDestroy() { JavaInterface::OnPayResultHandle.unsubscribe(resultSubscription_); }

// ---- Requests ------------------------------------------------------------------------------------------
static bool reportRejection(const CallBack_Void_BII& callback) {
  if (callback) callback(false, -1, -1);
  return false;
}
bool PaymentManager::rejectAsBusy(const CallBack_Void_BII& callback) {
  showPleaseWait();
  return reportRejection(callback);
}
bool PaymentManager::rejectAsUnavailable(const std::string& why, int requestCode, const CallBack_Void_BII& callback) {
  engine::Log::error(why);
  showUnavailable();
  return reject(requestCode, callback);
}
bool PaymentManager::reject(int requestCode, const CallBack_Void_BII& callback) {
  if (callback) return reportRejection(callback);
  // Code that requests a payment without a callback may be waiting for this event instead.
  onPayResult.notify(requestCode, PaymentResultCode::PAYMENT_NORESULT, -1, false);
  return false;
}

void PaymentManager::StartBuyItem(int requestCode, int itemId, int nums, const CallBack_Void_BII& callback) {
  StartPay(requestCode, itemId, nums, ChargeType::ITEM, callback);
}
bool PaymentManager::StartUpgrade(int requestCode, int toLevel, int itemId, const CallBack_Void_BII& callback) {
  return StartPay(requestCode, itemId, toLevel, ChargeType::UPGRADE, callback);
}
bool PaymentManager::StartOneUpgrade(int requestCode, int itemId, const CallBack_Void_BII& callback) {
  return StartPay(requestCode, itemId, 1, ChargeType::ONEKEY_UPGRADE, callback);
}

static auto newCharge(int requestCode, const ChargeItemContent& entry, const CallBack_Void_BII& callback) {
  auto charge = std::make_shared<PayCharge>();
  charge->requestCode = requestCode;
  charge->chargeId = charge->notedId = entry.chargeId;
  charge->count = entry.nums;
  charge->callback = callback;
  return charge;
}

static void setGoods(PayCharge& charge, const ChargeTables::ChargeItemPtr& item, int toLevel) {
  charge.item = item;
  auto type = ChargeType(item->type);
  if (type == ChargeType::ITEM) charge.goods = {{item->itemId, charge.count}};
  if (type == ChargeType::MULTIPLE) charge.goods = item->content;
  if (type != ChargeType::UPGRADE && type != ChargeType::ONEKEY_UPGRADE) return;
  charge.raisedItem = item->itemId;
  charge.level = type == ChargeType::UPGRADE ? toLevel : charge.count;
}

bool PaymentManager::StartPay(int requestCode, int itemId, int nums, ChargeType type,
                              const CallBack_Void_BII& callback) {
  if (isStartPaying()) return rejectAsBusy(callback);
  std::optional<ChargeItemContent> entry;
  auto item = findNearestChargeItem(itemId, nums, type, &entry);
  if (!item || !entry || item->itemId != itemId)  // the nearest charge may be for another item
    return rejectAsUnavailable(
        "no charge found for item " + std::to_string(itemId) + " with count or level " + std::to_string(nums),
        requestCode, callback);
  auto charge = newCharge(requestCode, *entry, callback);
  setGoods(*charge, item, nums);
  auto record = getChargeItem(entry->chargeId);
  Log::d("StartPay : " + std::to_string(itemId) + "__" + std::to_string(nums) + "_花费_" +
         toString(record ? record->money : 0) + "_元_");
  if (Program::platform == Platform::IPhone) GameDataManager::setVal(G_DataType::Need_Confirm_Currency, 1);
  if (type == ChargeType::ITEM && deferToCurrencyScreen(charge, ItemID(itemId), nums)) return false;
  return start(charge);
}

bool PaymentManager::StartPayByTag(int requestCode, const std::string& tag, int nums,
                                   const CallBack_Void_BII& callback) {
  if (isStartPaying()) return rejectAsBusy(callback);
  auto item = FindChargeItemByTag(tag);
  if (!item || item->content.empty())
    return rejectAsUnavailable("no charge found for tag '" + tag + "'", requestCode, callback);
  // The player pays the charge of the first item in the pack. The payment records and the callback get the charge ID
  // and count of the last item with at least `nums` units or, if there is none, of the first item.
  auto& paid = item->content.front();
  auto bought = std::find_if(item->content.rbegin(), item->content.rend(), [&](auto& e) { return e.nums >= nums; });
  auto charge = newCharge(requestCode, bought == item->content.rend() ? paid : *bought, callback);
  charge->chargeId = paid.chargeId;
  setGoods(*charge, item, nums);
  return start(charge);
}

void PaymentManager::StartPayment(int chargeId, int requestCode, const CallBack_Void_BII& callback,
                                  const std::string& offer) {
  if (isStartPaying()) return void(rejectAsBusy(callback));
  auto charge = newCharge(requestCode, {0, 0, chargeId}, callback);
  charge->offer = offer;
  start(charge);
}
void PaymentManager::StartPaymentInPlaceOf(const PayCharge& wanted, int chargeId, const CallBack_Void_BII& callback) {
  if (isStartPaying()) return void(rejectAsBusy(callback));
  auto charge = newCharge(PayCodes::None, {0, 0, chargeId}, callback);
  charge->inPlaceOf = {wanted};
  start(charge);
}

void PaymentManager::StartLargePayment(int chargeId, const CallBack_Void_BII& callback, const std::string& channel) {
  if (isStartPaying()) return void(rejectAsBusy(callback));
  auto record = getChargeItem(chargeId);
  if (!record)
    return void(rejectAsUnavailable("charge " + std::to_string(chargeId) + " not found", PayCodes::None, callback));
  auto charge = newCharge(PayCodes::None, {0, 0, chargeId}, callback);
  charge->money = record->money;
  send(charge, channel);
}
void PaymentManager::StartLargePayment(const std::string& tag, const CallBack_Void_BII& callback,
                                       const std::string& channel) {
  if (isStartPaying()) return void(rejectAsBusy(callback));
  auto item = FindChargeItemByTag(tag);
  auto record = item && !item->content.empty() ? getChargeItem(item->content.front().chargeId) : nullptr;
  if (!record) return void(rejectAsUnavailable("计费表里面没有配置大额计费点信息！", PayCodes::None, callback));
  auto charge = newCharge(PayCodes::None, item->content.front(), callback);
  setGoods(*charge, item, charge->count);
  charge->money = record->money;
  send(charge, channel);
}
bool PaymentManager::HasLargeCharge(const std::string& tag) {
  if (!tag.empty() && !FindChargeConfig(ChargeType::MULTIPLE, 0, 0, tag)) return false;
  return paymentSdk->HasLargeCharge();
}

// ---- Blocking further requests for a moment ------------------------------------------------------------
void PaymentManager::setPaymentInProgress(bool isPaying) {
  Log::d(std::string("isPaying >>> ") + (isPaying ? "True" : "False"));
  _isPlaying = isPaying;
  if (isPaying) lastPayTime = Time::realNow;
}
bool PaymentManager::isStartPaying() {
  constexpr double longest = 3;
  double seconds = Time::realNow - lastPayTime;
  if (!_isPlaying || seconds < longest) return _isPlaying;
  Log::d("TotalSeconds: " + toString(seconds));
  setPaymentInProgress(false);
  return false;
}

// ---- Confirmation before a charge ----------------------------------------------------------------------
bool PaymentManager::start(const ChargePtr& charge) {
  Log::d("StartPayment__False , " + std::to_string(charge->chargeId));
  lastCharge_ = charge;
  auto record = getChargeItem(charge->chargeId);
  if (!record)
    return rejectAsUnavailable("charge " + std::to_string(charge->chargeId) + " not found in " + chargesFileName,
                               charge->requestCode, charge->callback);
  auto noted = getChargeItem(charge->notedId);
  charge->money = (noted ? noted : record)->money;
  if (OnPayEvent) OnPayEvent(true);
  setPaymentInProgress(true);
  if (!MonthGiftManager::IsMonthGiftCharge(charge->chargeId) && IsNeedShowMonthGiftUI(record->money))
    offerMonthGift(charge, record);
  else if (!deferToStartScreen(charge, *record))
    send(charge);
  return true;
}

bool PaymentManager::deferToCurrencyScreen(const ChargePtr& charge, ItemID itemId, int nums) {
  if (itemId != ItemID::Diamond && itemId != ItemID::Coin) return false;
  bool isWanted = GameDataManager::getVali(G_DataType::Need_Confirm_Currency) == 1;
  if (!isWanted) Log::d("服务器控制不显示二次确认框");
  if (charge->requestCode == PayCodes::NoConfirm) Log::d("请求吗为-999不显示二次确认框");
  if (!mCostCurrencyCallback) Log::d("没有注册二次确认框回调");
  auto record = getChargeItem(charge->chargeId);
  if (!keepSpecialFunc || !isWanted || !record || paymentSdk->IsSpecialUser() ||
      charge->requestCode == PayCodes::NoConfirm || !mCostCurrencyCallback)
    return false;
  std::string name = ItemManager::instance->GetItem(itemId)->name;
  std::string message =
      name + "不足，是否花费" + toString(record->money) + "元购买" + std::to_string(record->count) + name;
  lastCharge_ = charge;
  mCostCurrencyCallback->OnCost(charge->requestCode, itemId, nums, message, [self = Ref(this), charge](bool isWanted) {
    Log::d(std::string("OnCost:") + (isWanted ? "True" : "False"));
    if (!self || charge->state != ChargeState::Asked) return;
    if (!isWanted) return self->settle(charge, PaymentResultCode::PAYMENT_CANCEL);
    if (self->isStartPaying()) return self->settle(charge, PaymentResultCode::PAYMENT_NORESULT);
    self->start(charge);
  });
  return true;
}

bool PaymentManager::deferToStartScreen(const ChargePtr& charge, const chargeConfig& record) {
  if (!keepSpecialFunc || !mPayListener) return false;
  if (needsSpecialConfirmation(record)) return deferToSpecialUserScreen(charge, record);
  return mPayListener->OnStart(charge->chargeId, [self = Ref(this), charge](bool isContinue, bool isGet) {
    if (!self) return;
    if (isGet) return self->settle(charge, PaymentResultCode::PAYMENT_SUCCESS);
    isContinue ? self->send(charge) : self->settle(charge, PaymentResultCode::PAYMENT_NORESULT);
  });
}
bool PaymentManager::needsSpecialConfirmation(const chargeConfig& record) {
  auto centre = PravikManager::Instance();
  bool hasOwnScreens = centre && centre->pravikSDK && centre->pravikSDK->IsForceValidateUIChannel();
  return record.isGift <= 0 && paymentSdk->IsSpecialUser() && !hasOwnScreens;
}
bool PaymentManager::deferToSpecialUserScreen(const ChargePtr& charge, const chargeConfig& record) {
  if (!mPayListener) return false;
  std::string message = "点击即为二次确认,花费" + toString(record.money) + "元购买" + record.desc;
  return mPayListener->OnShowGift(record.chargeId, record.desc, message, [self = Ref(this), charge](bool isContinue) {
    if (self) isContinue ? self->send(charge) : self->settle(charge, PaymentResultCode::PAYMENT_NORESULT);
  });
}

void PaymentManager::OnCancel(int code) {
  Log::d("cancel payment");
  if (lastCharge_ && lastCharge_->state == ChargeState::Asked) settle(lastCharge_, code);
}
void PaymentManager::OnConfirm() {
  if (lastCharge_) send(lastCharge_);
}
std::optional<ChargeItemContent> PaymentManager::getNearChargeItemContent() const {
  if (!lastCharge_) return {};
  return ChargeItemContent{lastCharge_->item ? lastCharge_->item->itemId : 0, lastCharge_->count, lastCharge_->notedId};
}

// ---- The monthly gift instead of a charge --------------------------------------------------------------
bool PaymentManager::IsNeedShowMonthGiftUI(float money) {
  auto no = [](const std::string& why) { return PrintOnTest(why), false; };
  if (!MonthGiftManager::OnMonthGiftUIShowCallback) return no("没有调用包月初始化逻辑 MonthGiftManager.Initialize");
  auto type = MonthGiftManager::MonthGiftType();
  if (!MonthGiftManager::GetHasMonthGift()) {
    if (type == MonthGiftTypeEnum::无) return no("当前包没有包月礼包");
    bool hasCharge = MonthGiftManager::GetMonthGiftChargeId(type, -1) > 0;
    return no(hasCharge ? "服务器没有控制开启" : "没有设置包月礼包计费点ID:MonthGiftManager.SetMonthGiftChargeId");
  }
  if (MonthGiftManager::GetIsMonthGiftHasBuy()) return no("包月礼包已经超过购买了");
  int monthGiftChargeId = MonthGiftManager::GetMonthGiftChargeId(type, -1);
  if (!getChargeItem(monthGiftChargeId)) return no("配置表没有配置包月计费点Id:" + std::to_string(monthGiftChargeId));

  std::string range = ServerData::GetStringParam("monthGiftPriceRange", "");
  constexpr std::string_view fullWidthComma = "，";
  for (size_t at; (at = range.find(fullWidthComma)) != range.npos;) range.replace(at, fullWidthComma.size(), ",");
  auto ends = splitText(range, ',');
  auto yuan = [&](size_t i) {
    float v = 0;
    return i < ends.size() && readText(v, ends[i]) ? v : 0;
  };
  float low = yuan(0), high = ends.size() > 1 ? yuan(1) : low;
  if (low <= money && money <= high) return PrintOnTest("可以开启包月礼包逻辑"), true;
  return no("价格不在" + toString(low) + " - " + toString(high) + " 之间，不需要展示包月礼包");
}

void PaymentManager::offerMonthGift(const ChargePtr& charge, const ChargeConfigPtr& record) {
  MonthGiftCallbackParam offer;
  offer.reqCode = charge->requestCode;
  offer.chargeId = record->chargeId;
  offer.isGiftCharge = record->isGift > 0;
  offer.title = record->desc;
  offer.monthPriceType = MonthGiftManager::MonthGiftPriceUse();
  offer.giftType = MonthGiftManager::MonthGiftType();
  // Only the player's first answer counts. A second one could start another payment.
  auto isFirst = [isAnswered = std::make_shared<bool>()] { return !std::exchange(*isAnswered, true); };
  offer.doNotShowMonthUICallback = [self = Ref(this), charge, isFirst] {
    if (self && isFirst()) self->send(charge);
  };
  offer.OnPlayerCallback = [self = Ref(this), charge, record, isFirst](bool isTaken) {
    if (!self || !isFirst()) return;
    if (!isTaken) return self->continueWithoutMonthGift(charge, record);
    self->setPaymentInProgress(false);
    auto answered = [self, charge, record](bool isSuccess, bool isBought) {
      if (!self) return;
      if (isSuccess && isBought) return self->settle(charge, PaymentResultCode::PAYMENT_SUCCESS);
      self->continueWithoutMonthGift(charge, record);
    };
    MonthGiftManager::OnBuyMonthGiftButtonClick(answered, &*charge);
  };
  MonthGiftManager::CallGameMonthUI(offer);
}

void PaymentManager::continueWithoutMonthGift(const ChargePtr& charge, const ChargeConfigPtr& record) {
  if (paymentSdk->IsSpecialUser()) {
    if (record->isGift > 0) return settle(charge, PaymentResultCode::PAYMENT_FAILED);
    if (!deferToSpecialUserScreen(charge, *record)) send(charge);
    return;
  }
  auto type = MonthGiftManager::MonthGiftType();
  int monthGiftChargeId = MonthGiftManager::GetMonthGiftChargeId(type, -1);
  auto month = getChargeItem(monthGiftChargeId);
  chargeConfig unknown;
  unknown.chargeId = monthGiftChargeId;
  auto answered = [self = Ref(this), charge](bool isWanted) {
    if (self) isWanted ? self->send(charge) : self->settle(charge, PaymentResultCode::PAYMENT_FAILED);
  };
  MonthGiftManager::CallBuyOriChargeConfirm(charge->requestCode, type, *record, month ? *month : unknown, answered);
}

// ---- Helpers for the screens ---------------------------------------------------------------------------
void PaymentManager::PrintOnTest(const std::string& message) {
  bool isTest =
      Program::platform == Platform::Desktop || GameDataManager::getValstr(G_DataType::Channel_ID) == "9999999";
  if (isTest) Log::e(message);
}
bool PaymentManager::ShowPriceInfoInPayConfirm() const {
  constexpr std::string_view channels[] = {"0001582", "0002160", "3000000", "1000000", "2000000",
                                           "0000700", "0002150", "4000000", "0002351", "0001214"};
  auto channel = GameDataManager::getValstr(G_DataType::Channel_ID);
  return std::find(std::begin(channels), std::end(channels), channel) != std::end(channels);
}

}  // namespace game
