#include "game/ui/bridge/loading/LoadingGameUI.h"

#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "engine/data/Templates.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "engine/picture/Picture.h"
#include "game/common/settings/MD5Code.h"
#include "game/common/text/LanguageManager.h"
#include "game/common/utility/Consent.h"
#include "game/common/utility/DateUtil.h"
#include "game/screens/menu/MainUI.h"
#include "game/screens/menu/ServicePanels.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/logs/StepLogs.h"
#include "game/services/payment/PaymentManager.h"
#include "game/services/payment/PaymentSDK.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(LoadingGameUI)

void LoadingGameUI::onStart() {
  object().keepOnLoad();
  Picture::prepareShaders();
  DevieceLogManager::SendEnterGameStep();
  startRoutine(load());
}
static std::array<std::string, 4> panelsToCreate() {
  return {PanelNames::DemoRolesPanel(), PanelNames::DemoWeaponPanel(), PanelNames::GameLevelsPanel(),
          PanelNames::GamePausePanel()};
}
Routine LoadingGameUI::load() {
  double end = Time::now + delay;
  for (auto& name : panelsToCreate()) {  // one per frame, so that the game doesn't stutter
    findTemplate(UIManager::UIPrefabPath + name);
    co_await nextFrame();
  }
  co_await seconds(end - Time::now);
  DevieceLogManager::SendLoadingStart();
  async = Scenes::startLoading(1);
  LoadInitPanel();
}
void LoadingGameUI::LoadInitPanel() {
  cashText->text = LanguageManager::GetString("UI文字缓冲");
  auto& panels = *UIManager::instance;
  for (auto& name : panelsToCreate()) {
    panels.ShowPanel(name);
    panels.HidePanel(name);
  }
  Is_Preload = false;
}
void LoadingGameUI::onFrame() {
  if (!async) return;
  slider->value = async->progress;
  text->text = "loading... " + std::to_string(int(async->progress * 100)) + "%";
  if (async->hasEntered) OnGameLoaded();
}
bool LoadingGameUI::ShowLoginDay() {
  // The string has three fields separated by "_": the day of the month, an unused field, and whether the reward was
  // claimed.
  auto saved = splitText(MD5Code::Decode(Settings::getText("loginDay", MD5Code::Encode("-1_0_0"))), '_');
  unsigned today(std::chrono::year_month_day(std::chrono::floor<std::chrono::days>(DateUtil::Today())).day());
  return saved.size() < 3 || saved[0] != std::to_string(today) || saved[2] == "0";
}
static bool isUnicom() {
  auto payments = PaymentManager::instance;
  auto root = PravikManager::instance;
  return (payments && payments->paymentSdk && payments->paymentSdk->isCUCard()) ||
         (root && root->pravikSDK && root->pravikSDK->IsCU());
}
void LoadingGameUI::OnGameLoaded() {
  DevieceLogManager::SendLoadingFinish();
  UIManager::instance->ShowPanel(PanelNames::MainPanel());
  UIManager::instance->startRoutine(MainUI::openServerPage());
  if (MusicManager::instance) MusicManager::instance->PlayMenuBGM();
  Consent::whenGiven([] {
    if (isUnicom()) CUUserPanel::Show();
  });
  destroy(refTo(&object()));
}

}  // namespace game
