#include "game/ui/framework/PanelNames.h"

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

}  // namespace game
