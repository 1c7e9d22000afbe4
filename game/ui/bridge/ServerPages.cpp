#include "game/ui/bridge/ServerPages.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/screens/beast/KillBeastPanel.h"
#include "game/screens/common/Screens.h"
#include "game/screens/gear/DemoDevicePanel.h"
#include "game/screens/gear/DemoWeaponUI.h"
#include "game/screens/gear/PetChooseUI.h"
#include "game/screens/gear/WingsPanel.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/heroes/UIFightValuePanel.h"
#include "game/screens/levels/ChallengePanel.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/screens/menu/MainUI.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/RobotGiftPanel.h"
#include "game/screens/shop/SuitGift.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/LoadGameSceneUI.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/IptvPanel.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

// ---- Screens that replace each other -------------------------------------------------------------
// These functions go to a screen step by step, for example from the title screen to the hero screen and then to the
// map.
template <class Screen> static bool isScreenOnTop() { return Screen::instance && isOnTop(*Screen::instance); }
static void goToTitleScreen(int) {
  if (isScreenOnTop<RolesPanel>()) RolesPanel::instance->OnClose();
}
static bool goToHeroScreen() {
  if (isScreenOnTop<MainUI>()) MainUI::instance->StartGame();
  return isScreenOnTop<RolesPanel>();
}
static bool goToMap() {
  if (goToHeroScreen()) {
    // Go back to the selected hero, because the player may be viewing one that they don't own.
    RolesPanel::Show(GameDataManager::getCurrentRoleId(), true);
    RolesPanel::instance->StartGame();
  }
  if (isScreenOnTop<UIFightValuePanel>()) UIFightValuePanel::instance->StartGame();
  return GameLevelsPanel::instance && GameLevelsPanel::instance->object().isActive();
}
// Opens the first challenge whose reward hasn't been claimed yet.
static void goToChallenge(int) {
  if (!goToMap()) return;
  constexpr int fromMap = 0;
  auto levels = ModelLevelManager::instance();
  for (auto& challenge : levels->specialLevels())
    if (!levels->GetSpeLvState(challenge.ChId)) return ChallengePanel::Show(challenge, fromMap, priorityAbove(300));
}
static std::function<void(int)> forSelectedHero(void (*show)(int roleId)) {
  return [show](int) {
    if (!goToHeroScreen()) return;
    hidePanel(PanelNames::DemoRolesPanel());
    show(GameDataManager::getCurrentRoleId());
  };
}
static void showWeapon(int roleId) {
  DemoWeaponUI::Show(EquipManagerV2::GetEquipidByRole(roleId), OpenUIFrom::UISelectRole, 0, nullptr);
}
static void showDevice(int roleId) {
  DemoDevicePanel::Show(DeviceManager::GetDeviceIdByRole(roleId), OpenUIFrom::UISelectRole, 0);
}
static void showPets(int) { PetChooseUI::Show(PetManager::firstPetId, OpenUIFrom::UISelectRole, 0, nullptr); }
static void showWings(int roleId) { WingsPanel::Show(roleId, 0); }

// ---- All pages -----------------------------------------------------------------------------------
static std::vector<ServerPage> allPages() {
  using Names = PanelNames;
  return {
      {Names::MainPanel(), goToTitleScreen},
      {Names::DemoRolesPanel(), [](int) { goToHeroScreen(); }},
      {Names::GameLevelsPanel(), [](int) { goToMap(); }},
      {Names::ChallengePanel(), goToChallenge},
      {Names::DemoWeaponPanel(), forSelectedHero(showWeapon)},
      {Names::DemoDevicePanel(), forSelectedHero(showDevice)},
      {Names::PetChoosePanel(), forSelectedHero(showPets)},
      {Names::WingsPanel(), forSelectedHero(showWings)},
      {Names::DailyLoginPanel()},
      {Names::ActivityPanel},
      {Names::GifPanel},
      {Names::HelpPanel()},
      {Names::AboutPanel()},
      {Names::KefuPanel()},
      {Names::InputCodePanel()},
      {Names::StorePanel()},
      {Names::WeaponGiftPanel},
      {Names::ArmorGiftPanel},
      {Names::LotteryPanel},
      {Names::FreeDiamondGiftPanel()},
      {Names::wuqilibao(), wuqilibao::Show},
      {Names::zhuanshulibao(), zhuanshulibao::Show},
      {Names::KillBeastPanel(), KillBeastPanel::Show},
      {Names::VipShowPanel(), [](int) { VipShowPanel::Show(""); }},
      {Names::jueselibao(), [](int depth) { jueselibao::Show(depth); }},
      {Names::chongwulibao(), [](int depth) { chongwulibao::Show(depth); }},
      {Names::LittleGiftPanel(), [](int depth) { LittleGiftPanel::Show(depth); }},
      {Names::SuperPrivilegeGift(), [](int depth) { SuperPrivilegeGift::Show(depth); }},
      {Names::RobotGiftPanel(), [](int depth) { RobotGiftPanel::Show(nullptr, depth); }},
  };
}

// Removes the parts of a name that stand for a special layout, such as the prefix for the TV-box edition.
static std::string_view commonName(std::string_view name) {
  constexpr std::string_view prefix = "IPTV/";
  if (name.starts_with(prefix)) name.remove_prefix(prefix.size());
  return name.substr(0, name.find('_'));
}
std::optional<ServerPage> ServerPage::find(const std::string& panelName) {
  for (auto& page : allPages())
    if (commonName(page.panelName) == commonName(panelName)) return page;
  return {};
}
static bool hasMenuLoaded() { return UIManager::instance->GetTopVisiblePanel() && !LoadGameSceneUI::isShown(); }
static Routine callWhenMenuLoaded(CallBack_Void show) {
  co_await until(hasMenuLoaded);
  if (!KVUIInterface::IsDravo()) show();
}
void ServerPage::whenMenuReady(const CallBack_Void& show) {
  if (!UIManager::instance) return;
  if (!hasMenuLoaded()) return void(UIManager::instance->startRoutine(callWhenMenuLoaded(show)));
  if (!KVUIInterface::IsDravo()) show();
}
// Makes a TV's remote control work on this panel. By default, it works on the panel that was opened last.
static void setRemoteFocus(const SceneObject& panel) {
  auto screen = panel.get<IptvPanel>();
  auto& remote = IptvManager::Instance;
  if (!screen || !remote) return;
  remote->outPanel(screen);
  remote->InitButtons(screen);
}
void ServerPage::show(int depth) const {
  if (KVUIInterface::IsDravo()) return;
  auto before = UIManager::instance ? UIManager::instance->GetPanel(panelName) : nullptr;
  // If panels have the same priority, the one that was opened last is on top. A panel that is already open therefore
  // needs a higher priority than the others.
  bool isOpen = before && before->isActive();
  depth = std::max(depth, priorityAbove(isOpen ? 1 : 0));
  customShow ? customShow(depth) : void(showPanel(panelName, depth));
  if (isOpen && before && UIManager::instance->GetTopVisiblePanel() == before) setRemoteFocus(*before);
}

}  // namespace game
