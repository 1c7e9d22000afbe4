#include "game/screens/gear/DemoDevicePanel.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewPanel.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(DemoDevicePanel)

constexpr int first = DeviceManager::DeviceStartId;
constexpr auto payPos = PayPos(59);

void DemoDevicePanel::onCreate() {
  instance = this;
  UpgradeScreen::onCreate();
}
void DemoDevicePanel::Show(int deviceId, OpenUIFrom from, int depth, CallBack_Void callback) {
  auto screen = showScreen<DemoDevicePanel>(PanelNames::DemoDevicePanel(), depth);
  if (!screen) return;
  screen->deviceId = deviceId;
  screen->enterFrom = from;
  screen->closeCallback = std::move(callback);
  screen->initPage();
}
void DemoDevicePanel::initPage() {
  isFirstIn = true;
  if (auto& stage = DemoSceneManager::instance) stage->SetChoiceDevice(deviceId);
  RefreshCurrency();
  RefreshPage();
  setVisible(freeDiamondBtn, DataController::IsIos);
  requestInterstitial(8);
}

// ---- The page ------------------------------------------------------------------------------------
GearScreen::Pages DemoDevicePanel::pages() const { return {first, DeviceManager::instance->DeviceCount()}; }
void DemoDevicePanel::showPage(int device) {
  deviceId = device;
  RefreshPage();
}
void DemoDevicePanel::RefreshPage() {
  RefreshNodels();
  bool isGift = pages().isJustOutside(deviceId);
  RefreshGift(isGift);
  auto deviceCfg = DeviceManager::instance->GetDeviceConfig(deviceId);
  if (isGift || !deviceCfg) return;
  playVoice();
  showInfo(deviceId, ItemManager::instance->GetItem(deviceId)->description, deviceCfg->targetRoleId,
           deviceCfg->QualityImg);
  skillName->text = deviceCfg->SkillName;
  ImageUtil::SetSprite(skillIcon, deviceCfg->SkillIcon);
  showCurrentOffer();
  CreateDevice();
}
void DemoDevicePanel::playVoice() {
  auto& music = MusicManager::instance;
  if (!music) return;
  music->TurnVolumeDown();
  std::exchange(isFirstIn, false) ? music->PlayFirstEnterDevicePanel() : music->PlayDeviceSelect(deviceId - first);
}
void DemoDevicePanel::CreateDevice() {
  UI_TransformExtension::DeleteAllChild(devicePos);
  auto model = DeviceManager::instance->GetDeviceModel(deviceId, devicePos);
  if (model) UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
}

UpgradeScreen::Offer DemoDevicePanel::currentOffer() const {
  auto deviceCfg = DeviceManager::instance->GetDeviceConfig(deviceId);
  if (!deviceCfg) return {};
  int level = ItemManager::instance->GetItem(deviceId)->Level();
  auto cooldown = [&](int l) { return std::to_string(deviceCfg->GetLevelCd(l)) + "秒"; };
  return {.itemId = deviceId,
          .pos = payPos,
          .name = "耀晶杖ID",
          .buyPrice = deviceCfg->payConfigId,
          .levelPrice = deviceCfg->GetLevelUpgradePrice(level),
          .oneKeyPrice = deviceCfg->OneKeyPriceID,
          .now = cooldown(level),
          .next = cooldown(level + 1),
          .best = cooldown(maxLevel)};
}
GearScreen::Gift DemoDevicePanel::gift() const {
  auto& stage = DemoSceneManager::instance;
  return {.itemId = 1020,
          .pos = payPos,
          .tip = "恭喜你获得装备大礼包",
          .place = stage ? stage->deviceGiftPos : nullptr,
          .reopen = [] { Show(first, OpenUIFrom::UISelectRole, 0, nullptr); }};
}

// ---- Buttons and events --------------------------------------------------------------------------
void DemoDevicePanel::log(const char* button, const std::string& detail) {
  LogSender::Press("耀晶杖界面", button, detail);
}
void DemoDevicePanel::playUpgradeEffect() {
  if (auto& stage = DemoSceneManager::instance) stage->ShowDeviceUpgrade();
}
void DemoDevicePanel::OnClickSkill() {
  playClickSound();
  log("技能按钮", "");
  PreviewPanel::Show(deviceId, PreviewType::预览耀晶杖, 700, OpenUIFrom::UISelectRole, nullptr);
}
void DemoDevicePanel::OnClose() {
  if (!object().isActive()) return;
  playClickSound();
  hidePanel(PanelNames::DemoDevicePanel());
  if (auto place = gift().place) UI_TransformExtension::DeleteAllChild(place);
  goBack(pages().has(deviceId) ? deviceId - 200 : 100);
}

}  // namespace game
