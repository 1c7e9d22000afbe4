#include "game/ui/bridge/ServerPages.h"

#include "game/screens/beast/KillBeastPanel.h"
#include "game/screens/common/Screens.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/RobotGiftPanel.h"
#include "game/screens/shop/SuitGift.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

static std::vector<ServerPage> allPages() {
  using Names = PanelNames;
  return {
      {Names::MainPanel()},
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
      {Names::GameLevelsPanel(), [](int) { GameLevelsPanel::Show(); }},
      {Names::VipShowPanel(), [](int) { VipShowPanel::Show(""); }},
      {Names::jueselibao(), [](int depth) { jueselibao::Show(depth); }},
      {Names::chongwulibao(), [](int depth) { chongwulibao::Show(depth); }},
      {Names::LittleGiftPanel(), [](int depth) { LittleGiftPanel::Show(depth); }},
      {Names::SuperPrivilegeGift(), [](int depth) { SuperPrivilegeGift::Show(depth); }},
      {Names::RobotGiftPanel(), [](int depth) { RobotGiftPanel::Show(nullptr, depth); }},
  };
}

// A panel may have one of its own for the TV-box edition, for a store, for one who is asked first.
static std::string_view withoutShape(std::string_view name) {
  constexpr std::string_view television = "IPTV/";
  if (name.starts_with(television)) name.remove_prefix(television.size());
  return name.substr(0, name.find('_'));
}
std::optional<ServerPage> ServerPage::named(const std::string& panelName) {
  for (auto& page : allPages())
    if (withoutShape(page.panelName) == withoutShape(panelName)) return page;
  return {};
}
void ServerPage::show(int depth) const { ownShow ? ownShow(depth) : void(showPanel(panelName, depth)); }

}  // namespace game
