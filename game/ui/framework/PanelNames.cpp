#include "game/ui/framework/PanelNames.h"

#include <algorithm>

#include "game/ui/bridge/DataController.h"

namespace game {

std::string PanelNames::edition(const std::string& name) { return (DataController::IsIPTV ? "IPTV/" : "") + name; }

static std::string variant(const std::string& name, bool isStandard) {
  return isStandard ? name : name + "_NotStandard";
}
std::string PanelNames::StorePanel() { return DataController::IsIos ? "StorePanel_ios" : edition("StorePanel"); }
std::string PanelNames::chongwulibao() {
  return edition(variant("chongwulibao1", DataController::UseValidateUI(true)));
}
std::string PanelNames::jueselibao() { return edition(variant("jueselibao", DataController::UseValidateUI(true))); }
std::string PanelNames::LittleGiftPanel() {
  return edition(variant("LittleGiftPanel", DataController::IsSmallBtnUI()));
}

// A panel may have one of its own for the TV-box edition, for a store, for one who is asked first.
static std::string_view withoutShape(std::string_view name) {
  constexpr std::string_view television = "IPTV/";
  if (name.starts_with(television)) name.remove_prefix(television.size());
  return name.substr(0, name.find('_'));
}
std::string PanelNames::openToPages(const std::string& name) {
  const std::string open[]{MainPanel(),           DailyLoginPanel(), ActivityPanel,     GifPanel,
                           HelpPanel(),           AboutPanel(),      KefuPanel(),       InputCodePanel(),
                           VipShowPanel(),        StorePanel(),      LittleGiftPanel(), jueselibao(),
                           chongwulibao(),        wuqilibao(),       zhuanshulibao(),   RobotGiftPanel(),
                           WeaponGiftPanel,       ArmorGiftPanel,    DemoRolesPanel(),  DemoWeaponPanel(),
                           DemoDevicePanel(),     PetChoosePanel(),  GameLevelsPanel(), KillBeastPanel(),
                           LotteryPanel,          WingsPanel(),      ChallengePanel(),  SuperPrivilegeGift(),
                           FreeDiamondGiftPanel()};
  auto found = std::ranges::find(open, withoutShape(name), withoutShape);
  return found == std::end(open) ? "" : *found;
}

}  // namespace game
