#include "game/ui/framework/PanelNames.h"

#include "game/ui/bridge/DataController.h"

namespace game {

std::string PanelNames::edition(const char* name) {
  return (DataController::IsIPTV ? "IPTV/" : "") + std::string(name);
}

}  // namespace game
