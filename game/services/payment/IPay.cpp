#include "game/services/payment/IPay.h"

#include "engine/core/Log.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/JavaInterface.h"
#include "game/services/payment/TestPayConfirm.h"

namespace game {

// ---- The device ----------------------------------------------------------------------------------------
static std::optional<Json> call(const char* method, JavaBridge::Arguments arguments) {
  try {
    return JavaBridge::callStatic(PAY_CN::javaClass, method, std::move(arguments));
  } catch (const std::exception&) { engine::Log::exception("calling the payment service"); }
  return {};
}
// Used for calls triggered by the player, which also work before `doInitPayment`. Returns false if the service is
// missing or the call fails.
static bool tryCall(const char* method, JavaBridge::Arguments arguments) {
  return JavaBridge::hasClass(PAY_CN::javaClass) && call(method, std::move(arguments));
}
std::optional<Json> PAY_CN::callIfStarted(const char* method, JavaBridge::Arguments arguments) const {
  return isStarted_ ? call(method, std::move(arguments)) : std::nullopt;
}
static Json activity() { return JavaBridge::activity(); }

void PAY_CN::doInitPayment() {
  isStarted_ = JavaBridge::hasClass(javaClass);
  callIfStarted("onCreate", {activity()});
}
void PAY_CN::InitOperator() { callIfStarted("initOperator", {activity()}); }
void PAY_CN::SetMobileNet(bool isOpen) { callIfStarted("setMobileNet", {activity(), isOpen}); }
bool PAY_CN::startPayment(int _chargeIndex) { return tryCall("doCharge", {_chargeIndex}); }
bool PAY_CN::StartLargePayment(int chargeId, const std::string& channel) {
  return tryCall("doCharge", {chargeId, channel});
}
void PAY_CN::exitGame() {
  if (!tryCall("exitGame", {activity()})) Program::quit();  // if the call succeeds, the service ends the program
}
bool PAY_CN::haveMoreGame() { return callIfStarted("haveMoreGame").value_or(Json()).toBool(); }
void PAY_CN::startMoreGame() { callIfStarted("startMoreGame", {activity()}); }
bool PAY_CN::isMusic() { return callIfStarted("isMusicon").value_or(Json()).toBool(true); }
std::string PAY_CN::getAbout() { return callIfStarted("getaboutstr").value_or(Json()).toText(); }
std::string PAY_CN::getHelp() { return callIfStarted("gethelpstr").value_or(Json()).toText(); }
bool PAY_CN::isCTCard() { return callIfStarted("isCT").value_or(Json()).toBool(); }
bool PAY_CN::IsCMUser() { return callIfStarted("isCMuser").value_or(Json()).toBool(); }
std::string PAY_CN::GetPhoneCardSymbol() {
  if (phoneCardSymbl.empty()) phoneCardSymbl = callIfStarted("getPcardType", {activity()}).value_or(Json()).toText();
  return phoneCardSymbl;
}
bool PAY_CN::HasLargeCharge() {
  return callIfStarted("getPayType").value_or(Json()).toText().find("CHANNEL") != std::string::npos;
}
std::string PAY_CN::GetBwcCode() { return callIfStarted("getBwcCode").value_or(Json()).toText("0"); }

// ---- The desktop ---------------------------------------------------------------------------------------
REGISTER(PAY_Editor)

static void sendResult(const std::string& code) {
  if (JavaInterface::self) JavaInterface::self->handleResult(code);
}
static bool simulatePayment(const std::string& question) {
  if (PAY_Editor::isAsking)
    TestPayConfirm::Show(question, [](bool isConfirmed) { sendResult(isConfirmed ? "1" : "4"); });
  else if (PAY_Editor::answers.after > 0)
    PAY_Editor::answers.send({JavaInterface::objectName, "handleResult", "1"});
  else
    for (int i = 0; i < PAY_Editor::answers.times; ++i)
      sendResult(PAY_Editor::answers.text.empty() ? "1" : PAY_Editor::answers.text);
  return true;
}
void PAY_Editor::exitGame() { Program::quit(); }
bool PAY_Editor::startPayment(int _chargeIndex) {
  return simulatePayment("是否确认购买计费点:" + std::to_string(_chargeIndex));
}
bool PAY_Editor::StartLargePayment(int chargeId, const std::string&) {
  return simulatePayment("是否确认购买大额计费点:" + std::to_string(chargeId));
}

ServerLib_PAY::IPay& ServerLibControl::getPay() { return choose<PAY_Editor, PAY_CN>(mPayImpl); }
}  // namespace game
