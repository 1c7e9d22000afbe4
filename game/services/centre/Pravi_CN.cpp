#include "game/services/centre/Pravi_CN.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/services/centre/ChargeConditions.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/channel/QBZSDK.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/ui/framework/Replies.h"

namespace game {

REGISTER(UserJumpAPI)

static void openPage(const std::string& javaClass, const char* method, JavaBridge::Arguments arguments = {}) {
  try {
    JavaBridge::callStatic(javaClass, method, std::move(arguments));
  } catch (const std::exception&) {  // the service is missing or has failed
    Replies::give(Reply::Refused, "页面暂时无法打开");
  }
}
void UserJumpAPI::jumpUserprivacyPage() { openPage(ServerLib_PRAVI::Pravi_CN::javaClass, "jumpUserprivacyPage"); }
void UserJumpAPI::jumpUserServerPage() { openPage(ServerLib_PRAVI::Pravi_CN::javaClass, "jumpUserServerPage"); }

namespace ServerLib_PRAVI {

// Returns null if the call fails. Exceptions are only logged, because screens have to work even if the service doesn't.
static Json tryCall(const std::string& javaClass, const std::string& method, JavaBridge::Arguments arguments) {
  try {
    return JavaBridge::callStatic(javaClass, method, std::move(arguments));
  } catch (const std::exception&) { engine::Log::exception("calling the game centre"); }
  return {};
}
Json Pravi_CN::call(const std::string& method, JavaBridge::Arguments arguments) const {
  return mJavaClass.empty() ? Json() : tryCall(mJavaClass, method, std::move(arguments));
}

void Pravi_CN::doInitPravi(int appId) {
  if (!mJavaClass.empty() || Program::platform == Platform::IPhone) return;  // iPhones don't have Java
  if (!JavaBridge::hasClass(javaClass)) throw std::runtime_error(std::string("Java class not found: ") + javaClass);
  mJavaClass = javaClass;
  Log::d("mJavaClass:" + mJavaClass);
  Log::d("initAPIT start--V2");
  // If the service can't be started, the exception is passed on to the caller.
  JavaBridge::callStatic(mJavaClass, "initAPIT", {JavaBridge::activity(), appId, ""});
  Log::d("InitSDK Successed-V2");
  QBZSDK::Init();
}

void Pravi_CN::ValidateVIPStatus() {
  auto sdk = PravikManager::sdk();
  if (mJavaClass.empty() || !MonthGiftManager::GetIsMonthGiftHasBuy() || !sdk || !sdk->IsHaveInternet()) return;
  Log::e("本地获取当前是VIP状态，前往服务器验证");
  call("getMonthpaycodeT", {"OnGotValidateVIPStatusData"});
}
bool Pravi_CN::UpdateNickName(const std::string& nickName, const std::string& phoneNum, CallBack_Void_S) {
  call("updateUserT", {nickName, phoneNum, "IsNameOK"});
  return !mJavaClass.empty();
}

void Pravi_CN::shareWeiXin(int score, CallBack_Void_S) {
  tryCall(shareJavaClass, "shareWeiXin", {JavaBridge::activity(), score, "ShareoWXCallback"});
}
bool Pravi_CN::IsCanShareWX() {
  return !mJavaClass.empty() && tryCall(shareJavaClass, "checkWXShare", {JavaBridge::activity()}).toBool();
}

static bool isIdentifier(const std::string& s) {
  auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; };
  return !s.empty() && isLetter(s[0]) &&
         std::all_of(s.begin(), s.end(), [&](char c) { return isLetter(c) || (c >= '0' && c <= '9'); });
}
// `data` is "conditions|item|method". Calls this method of the service with two arguments: the item, and whether the
// conditions allow the charge.
void Pravi_CN::IsCanDoCharge(const std::string& data) {
  if (mJavaClass.empty()) return;
  auto parts = splitText(data, '|');
  if (parts.size() < 3 || !isIdentifier(parts[2]))
    return engine::Log::warning("IsCanDoCharge: '" + data + "' doesn't contain a valid method name");
  call(parts[2], {parts[1], CheckChargeValidate(parts[0])});
}

void Pravi_CN::SetParamJson(int score, int todayPay, int totlaPay, int maxLv, const std::string& items) {
  call("setPlayerScore", {score});
  call("setPlayerDayCharge", {todayPay});
  call("setPlayerTotalPrice", {totlaPay});
  call("setPlayerLevel", {maxLv});
  call("setPlayerDropCount", {items});
}
void Pravi_CN::openOldRank(const std::string& data, const std::string& linkType, const std::string&) {
  call("setPlayerData", {data});
  openPage(mJavaClass, "showWebPage", {linkType});
}
void Pravi_CN::showMailDialogT() { openPage(mJavaClass, "getMailPage"); }
void Pravi_CN::ShowLotteryPage() {
  auto count = [](ItemID id) { return ItemManager::instance->GetItem(id)->Count(); };
  call("showLotteryPage", {count(ItemID::Coin), count(ItemID::Diamond)});
}

}  // namespace ServerLib_PRAVI
}  // namespace game
