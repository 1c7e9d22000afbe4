#include "game/services/payment/PaymentSDK.h"

#include "engine/data/Settings.h"
#include "engine/platform/Device.h"
#include "game/common/utility/Consent.h"
#include "game/services/centre/ServerData.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/IPay.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

REGISTER(PaymentSDK)

static ServerLib_PAY::IPay& service() { return ServerLibControl::getPay(); }
static bool isDesktop() { return Program::platform == Platform::Desktop; }

void PaymentSDK::initPaymentSDK(const CallBack_Void_B& callback) {
  object().keepOnLoad();
  auto start = [] { service().doInitPayment(); };
  // If a payment is still waiting for an answer, the player has used the payment service before, so start it without
  // waiting for their consent.
  bool hasPendingPayment = PaymentManager::instance->outstanding() > 0;
  hasPendingPayment ? start() : Consent::whenGiven(start);
  if (callback) callback(true);
}
void PaymentSDK::onProgramPause(bool isPaused) {
  if (isPaused) Settings::flush();
}

bool PaymentSDK::startPayment(int _chargeIndex) {
  PaymentManager::OnPayTriggerEvent.notify(true, _chargeIndex);
  return service().startPayment(_chargeIndex);
}
bool PaymentSDK::StartLargePayment(int chargeId, const std::string& channel) {
  PaymentManager::OnPayTriggerEvent.notify(true, chargeId);
  return service().StartLargePayment(chargeId, channel);
}
bool PaymentSDK::HasLargeCharge() { return service().HasLargeCharge(); }

bool PaymentSDK::isHaveInternet() { return Device::isOnline; }
void PaymentSDK::InitOperator() { service().InitOperator(); }
void PaymentSDK::SetMobileNet(bool isOpen) { service().SetMobileNet(isOpen); }
bool PaymentSDK::isCTCard() { return service().isCTCard(); }
bool PaymentSDK::IsCMUser() { return service().IsCMUser(); }
bool PaymentSDK::isCUCard() { return service().isCUCard(); }
std::string PaymentSDK::GetPhoneCardSymbol() { return service().GetPhoneCardSymbol(); }
std::string PaymentSDK::BwcCode() { return service().GetBwcCode(); }

bool PaymentSDK::IsSpecialUser() {
  if (!PaymentManager::keepSpecialFunc || !ServerData::GetBoolParam("SpecialControl", true)) return false;
  if (isDesktop()) return mIsSpecialUserPC;
  std::string code = BwcCode();
  constexpr const char* blanks = " \t\r\n";
  code.erase(0, code.find_first_not_of(blanks));
  code.erase(code.find_last_not_of(blanks) + 1);
  return code == "1";
}
bool PaymentSDK::NeedShowSmallGiftPush() {
  if (!PaymentManager::keepSpecialFunc || !ServerData::GetBoolParam("issamllpaypush", false)) return false;
  if (PaymentManager::instance && PaymentManager::instance->getChargeCount() > 0) return false;
  return !isDesktop() || mNeedShowSmallGiftPushPC;
}
bool PaymentSDK::MonthlyStatus() { return isDesktop() ? mIsMonthlyStatusPC : service().GetMonthlyStatus(); }

bool PaymentSDK::haveMoreGame() { return service().haveMoreGame(); }
void PaymentSDK::startMoreGame() { service().startMoreGame(); }
bool PaymentSDK::isMusic() { return service().isMusic(); }
std::string PaymentSDK::getAbout() { return service().getAbout(); }
std::string PaymentSDK::getHelp() { return service().getHelp(); }
void PaymentSDK::exitGame() {
  Settings::flush();
  service().exitGame();
}

}  // namespace game
