#include "game/screens/menu/ServicePanels.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Label.h"
#include "engine/platform/Device.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/text/LanguageManager.h"
#include "game/common/utility/Consent.h"
#include "game/screens/common/Screens.h"
#include "game/screens/menu/MainUI.h"
#include "game/services/centre/Pravi_CN.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/payment/PaymentManager.h"
#include "game/services/payment/PaymentSDK.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(PlainPanel)
REGISTER(AboutUI)
REGISTER(HelpPanel)
REGISTER(KefuUI)
REGISTER(InputCodePanel)
REGISTER(CUUserPanel)
REGISTER(UserPrivacyUI)

void PlainPanel::OnClose() {
  playClickSound();
  hidePanel(UIManager::GetPanelPrefabName(&object()));
}

// ---- Texts of the payment service ----------------------------------------------------------------
static void showServiceText(Ref<Label> label, std::string (PaymentSDK::*get)()) {
  auto payments = PaymentManager::instance;
  std::string text = payments && payments->paymentSdk ? ((*payments->paymentSdk).*get)() : "";
  if (!text.empty()) label->text = text;
}
void AboutUI::onEnable() {
  IptvPanel::onEnable();
  showServiceText(other, &PaymentSDK::getAbout);
}
void AboutUI::OnClose() { hidePanel(PanelNames::AboutPanel()); }
void HelpPanel::onEnable() {
  IptvPanel::onEnable();
  if (!DataController::IsIPTV) showServiceText(help, &PaymentSDK::getHelp);
}
void HelpPanel::OnClose() {
  playClickSound();
  hidePanel(PanelNames::HelpPanel());
}

// ---- Customer service ----------------------------------------------------------------------------
void KefuUI::Show(int depth) { showPanel(PanelNames::KefuPanel(), depth); }
void KefuUI::OnComplain() { Device::openPage(site + "index.php?m=Top&a=kefu"); }
void KefuUI::OnClose() { hidePanel(PanelNames::KefuPanel()); }

// ---- Gift codes ----------------------------------------------------------------------------------
void InputCodePanel::onEnable() {
  IptvPanel::onEnable();
  inputText->text.clear();
  auto centre = PravikManager::sdk();
  std::string user = centre ? centre->getUid() : "";
  VelkarLog::Log("UID IS", user);
  labUID->text = LanguageManager::GetString("用户编号:") + user;
}
void InputCodePanel::OnSure() {
  playClickSound();
  std::string code = inputText->text;
  if (code.empty()) return refuse("请输入兑换码！");
  VelkarLog::Log("gift code entered");  // the code itself isn't logged, because anybody could use it
  if (auto centre = PravikManager::sdk()) centre->getCDKeyData(code, nullptr);
  OnClose();
}
void InputCodePanel::OnClose() {
  playClickSound();
  hidePanel(PanelNames::InputCodePanel());
}

// ---- Terms ---------------------------------------------------------------------------------------
void CUUserPanel::Show() { showPanel(PanelNames::CUUserPanel(), priorityAbove(500)); }
void CUUserPanel::OnClose() { hidePanel(PanelNames::CUUserPanel(), true); }

void UserPrivacyUI::Show() { showPanel(PanelNames::userPrivacyPanel(), std::max(1000, priorityAbove(500))); }
void UserPrivacyUI::OnclickAgreement() {
  if (auto& menu = MainUI::instance) menu->_toggle->isOn = true;  // the checkbox asks for the same agreement
  hidePanel(PanelNames::userPrivacyPanel());
  Consent::give();
}
void UserPrivacyUI::OnclickExit() { SDKInstance::ExitGame(); }
void UserPrivacyUI::OnlickUserPrivacy() { UserJumpAPI::jumpUserprivacyPage(); }
void UserPrivacyUI::OnclickUserServer() { UserJumpAPI::jumpUserServerPage(); }

}  // namespace game
