/*
 * Starts the connection to the game centre and answers questions about the distribution channel.
 * `initSDK` stores the game's ID, initialises the service, requests its parameters and then
 * resends redemption codes left over from an earlier run. The channel checks compare the ID
 * reported by the service with fixed lists, and `carrier`, `isOperators` and `UseValidateUI` build
 * on those checks.
 */
#include "game/services/centre/PravikSDK.h"

#include <algorithm>

#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/services/centre/IPravi.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/centre/ServerData.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

REGISTER(PravikSDK)

// ---- Start ---------------------------------------------------------------------------------------
void PravikSDK::initSDK() {
  GameDataManager::setVal(G_DataType::GAME_APP_ID, appId);
  initAPI();
  getPackageListData();
  // Comes after `initAPI`, because resending a code calls the service that `initAPI` initialises.
  // The routine waits two seconds before each code, so it doesn't hold up the start.
  startRoutine(resendStoredCodes());
}
void PravikSDK::initAPI() {
  Log::d("initAPI-V2");
  Log::e("PravikSDK InitAPI");
  // A simulated channel is only meant for the desktop, so it is dropped elsewhere before the
  // channel is first read below.
  if (Program::platform != Platform::Desktop) chanelId.clear();
  ServerLibControl::getPravi().doInitPravi(appId);
  SDKManager::Instance()->Initialize();
  // Only a carrier replaces the current channel; for other IDs the stored channel stays as it was.
  if (auto channel = carrier()) GameDataManager::setCurrentChannel(*channel);
  GameDataManager::setVal(G_DataType::Channel_ID, getChannelID());
  GameDataManager::setVal(G_DataType::Need_Confirm_Currency, 1);
  ValidateVIPStatus();
}
void PravikSDK::getPackageListData() { ServerLibControl::getPravi().getPackageListData(); }
void PravikSDK::ValidateVIPStatus() { ServerLibControl::getPravi().ValidateVIPStatus(); }

// ---- Player and distribution channel -------------------------------------------------------------
std::string PravikSDK::getChannelID() { return ServerLibControl::getPravi().getChannelID(); }
std::string PravikSDK::getUid() { return ServerLibControl::getPravi().getUid(); }
std::string PravikSDK::getNickName() { return ServerLibControl::getPravi().getNickName(); }
std::string PravikSDK::GetSDKJavaClass() { return ServerLibControl::getPravi().GetSDKJavaClass(); }
std::shared_ptr<LanguageInf> PravikSDK::getLangugae() { return PravikManager::mLanguageInf; }

// Compares the IDs as text, so leading zeros count: "843" doesn't match "0000843". Without a
// `logPrefix`, nothing is logged.
bool PravikSDK::isChannel(std::initializer_list<std::string_view> ids, const char* logPrefix) {
  std::string id = getChannelID();
  if (logPrefix) Log::d(logPrefix + id);
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}
bool PravikSDK::IsCMMM() { return isChannel({"0001582"}, "MM : "); }
bool PravikSDK::IsCM() { return isChannel({"1000000"}, "CM : "); }
bool PravikSDK::IsCU() { return isChannel({"2000000"}, "CU : "); }
bool PravikSDK::IsCX() { return isChannel({"3000000", "0002160"}, "CX : "); }
bool PravikSDK::getIs360Channel() { return isChannel({"0000843"}, "getIs360Channel:"); }
bool PravikSDK::isBaiduChannel() { return isChannel({"0001214", "0002150", "0000700"}); }
bool PravikSDK::IsOppoChannel() { return isChannel({"0002275", "0001142"}); }
bool PravikSDK::IsHuaweiChannel() { return isChannel({"0000699"}); }
bool PravikSDK::IsVIVOChannel() { return isChannel({"0002427"}); }
bool PravikSDK::is4399() { return isChannel({"0001062"}, "CX : "); }
bool PravikSDK::isPPS() { return isChannel({"0002195", "0002196", "0002197", "0002341", "0002343"}, "CX : "); }
bool PravikSDK::IsAliOS() { return isChannel({"0002490"}); }
bool PravikSDK::isOperators() { return IsCX() || IsCM() || IsCMMM() || IsCU(); }
bool PravikSDK::IsForceValidateUIChannel() {
  return IsOppoChannel() || is4399() || IsHuaweiChannel() || IsVIVOChannel();
}
// The carriers' ID lists don't overlap, so the order of the checks doesn't affect the result.
// Empty if the channel isn't a carrier.
std::optional<GameChannel> PravikSDK::carrier() {
  if (IsCMMM()) return GameChannel::CMMM;
  if (IsCM()) return GameChannel::CM;
  if (IsCU()) return GameChannel::CU;
  if (IsCX()) return GameChannel::CX;
  return {};
}
// The first rule that applies decides: the channel, then a special user who is offered a gift,
// then the server's parameter. `PaymentManager` is only needed for gifts on channels that don't
// force the answer.
bool PravikSDK::UseValidateUI(bool isGift) {
  if (IsForceValidateUIChannel()) return true;
  if (isGift && PaymentManager::instance->paymentSdk->IsSpecialUser()) return true;
  return ServerData::GetBoolParam("ShowBtUI", true);
}

}  // namespace game
