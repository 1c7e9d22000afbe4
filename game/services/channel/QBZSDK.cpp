/*
 * Starts the channel SDK's modules and stands between them and the game. `Init` has to run first;
 * until then, and when `test` was set at that time, the module pointers are null and requests get
 * a fallback answer. Messages from the SDK travel the other way: parameters are stored for later
 * lookups, while missed orders and a refused storage permission are kept until a listener is
 * registered.
 */
#include "game/services/channel/QBZSDK.h"

#include "engine/data/Json.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/Consent.h"
#include "game/common/utility/DateUtil.h"
#include "game/services/adverts/LAdsAPI.h"
#include "game/services/centre/SDKUtils.h"
#include "game/services/channel/QBZControl.h"
#include "game/services/channel/SDKCallbackInf.h"

namespace game {

REGISTER(GameShowData)
REGISTER(QBZSDK)

// ---- Start ----
static void storeFirstLaunchDay() {
  constexpr const char* key = "first_open_day_";
  // Written only while the entry is empty, so later launches keep the first day.
  if (PlayerUtils::GetString(key, "").empty()) PlayerUtils::Save(key, DateUtil::DayKey());
}

void QBZSDK::Init(std::shared_ptr<SDKCallback> callback) {
  Log::e("Init QBZSDK");
  // `mInf` also marks that the start has been made. A second call is ignored, together with its
  // callback.
  if (mInf) return;
  mInf = callback ? std::move(callback) : std::make_shared<DefaultSDKCallback>();
  storeFirstLaunchDay();
  tryInit();
}
void QBZSDK::tryInit() {
  if (test) return;
  // All modules are created before the first is initialized, so code that runs during an `Init`
  // already finds the other pointers set.
  payment = std::make_unique<Payment>();
  analys = std::make_unique<Analystics>();
  push = std::make_unique<Push>();
  user = std::make_unique<User>();
  log = std::make_unique<__LogSender>();
  // Each number is logged before its module starts. If "3" is the last one in the log,
  // `analys->Init()` didn't return.
  Log::d("1"), payment->Init();
  Log::d("2"), user->Init();
  Log::d("3"), analys->Init();
  Log::d("4"), log->Init();
  Log::d("5"), push->Init();
  Log::d("6");
}

// ---- The modules ----
void Payment::Init() { QBZControl::getPayImpl().doInit(); }
void Analystics::Init() { QBZControl::getAnalyImpl().Init(); }
void __LogSender::Init() { QBZControl::getLogImpl().Init(); }

void User::Init() {
  callback = SceneObject::create("JavaCallback11")->add<SDKCallbackInf>();
  QBZControl::getUserImpl().doInit(callback);
}
int User::getNeverReadMailNum() { return QBZControl::getUserImpl().getNeverReadMailNum(); }
std::string User::getCountryCode() { return QBZControl::getUserImpl().getCountry(); }

void Push::Init() {
  // The adverts start along with this module because its advert functions go through `LAdsAPI`.
  LAdsAPI::InitSDK();
  QBZControl::getPushImpl().initModule();
}
// The sign of the position selects the type: -1 is a video, 0 and 3 are adverts.
static PushType pushTypeAt(int position) { return position < 0 ? PushType::Video : PushType::AD; }
void Push::ShowAdAndVideo(int position, const AdResultCallback& resultCB) {
  Log::e("ShowAdAndVideo >>> " + std::to_string(position));
  // The callback is captured by value, so it remains valid if the result arrives after this
  // function has returned.
  LAdsAPI::ShowAd(position, [position, resultCB](bool shown) {
    if (resultCB) resultCB(shown, pushTypeAt(position), shown ? AdPlayResultCode::成功 : AdPlayResultCode::未知, 0);
  });
}
bool Push::checkCanDisplayVideoEnter(int position) { return LAdsAPI::checkCanShowEnter(AdType::Video, position); }
void Push::GetGamePromotionData(bool, int, const GamePromotionCallback& callback) {
  Log::e("GetGamePromotionData");
  // Answers at once with an empty result, so the caller isn't left waiting.
  if (callback) callback({});
}

// ---- Requests from the game ----
void QBZSDK::ShowAdAndVideo(int position, const AdResultCallback& resultCB) {
  if (push && !test && Consent::isGiven()) return push->ShowAdAndVideo(position, resultCB);
  // The caller still gets an answer when nothing can be shown. In test mode it is told that the
  // advert was shown, otherwise that it wasn't.
  if (resultCB) resultCB(test, pushTypeAt(position), AdPlayResultCode::未知, 0);
}
bool QBZSDK::checkCanDisplayVideoEnter(int position) {
  // Without the module, the entry is offered only in test mode. With it, the player's consent is
  // needed as well.
  return push ? Consent::isGiven() && push->checkCanDisplayVideoEnter(position) : test;
}
void QBZSDK::GetGamePromotionData(bool isOnlyForOne, int position, const GamePromotionCallback& callback) {
  // Unlike `ShowAdAndVideo`, this doesn't call the callback if the module is missing.
  if (push) push->GetGamePromotionData(isOnlyForOne, position, callback);
}
void QBZSDK::SendGamePromotionLog(int position, int adId) {
  if (push) push->SendGamePromotionLog(position, adId);
}
std::string QBZSDK::getCountryCode() { return user ? user->getCountryCode() : ""; }

// ---- Messages from the SDK ----
void QBZSDK::GotPackListData(const std::string& data) {
  // An empty message keeps the previous data, but the listener below is still called with the
  // empty text.
  if (!data.empty()) serverControlData = data;
  auto parameters = Json::parse(data)["param"];
  for (auto& key : parameters.keys()) {
    if (key.empty()) continue;
    // New values are merged in: a repeated key is overwritten, and keys from earlier messages
    // remain.
    auto& text = serverDynamicData[key] = SDKUtils::toText(parameters[key]);
    Log::e(key + " => " + text);
  }
  if (!_onGotPackageListDataEvent) return;
  Log::e("call event");
  // Called after the parameters have been stored, so the listener can already query them with
  // `getServerDynamicData`.
  _onGotPackageListDataEvent(data);
}
std::string QBZSDK::getServerDynamicData(const std::string& key) {
  auto found = serverDynamicData.find(key);
  return found != serverDynamicData.end() ? found->second : "";
}

void QBZSDK::SetOnQBZMissOrder(Ref<Object> owner, CallBack_Void_S listener) {
  orderListenerOwner = owner;
  _onQBZMissOrderEvent = std::move(listener);
  // Orders that arrived before the registration are delivered during this call, oldest first.
  deliverOrders();
}
void QBZSDK::MissOrder(const std::string& data) {
  // Each order goes through the queue, even if a listener is present, so it can't overtake older
  // ones.
  missOrdersBeforeEventReg.push_back(data);
  deliverOrders();
}
void QBZSDK::deliverOrders() {
  // The condition is tested again for each order. If a listener clears itself or its owner goes
  // away during delivery, the remaining orders stay queued for the next registration or message.
  while (orderListenerOwner && _onQBZMissOrderEvent && !missOrdersBeforeEventReg.empty()) {
    auto data = std::move(missOrdersBeforeEventReg.front());
    // Remove the reported payment first. If the listener throws an exception, it may already have granted the goods.
    missOrdersBeforeEventReg.erase(missOrdersBeforeEventReg.begin());
    _onQBZMissOrderEvent(data);
  }
}

void QBZSDK::SetOnRefuseStoragePermission(CallBack_Void listener) {
  _onRefuseStoragePermissionEvent = std::move(listener);
  // Reports a refusal that happened before there was a listener.
  if (isAlreadyRefuseStoragePermission) RefuseStoragePermission();
}
void QBZSDK::RefuseStoragePermission() {
  // The refusal is remembered only if nobody is listening. When it is delivered late, the flag is
  // cleared before the call, so a listener registered later doesn't get the same refusal again.
  isAlreadyRefuseStoragePermission = !_onRefuseStoragePermissionEvent;
  if (_onRefuseStoragePermissionEvent) _onRefuseStoragePermissionEvent();
}

}  // namespace game
