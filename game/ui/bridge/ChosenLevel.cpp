#include "game/ui/bridge/ChosenLevel.h"

#include "game/enemies/defence/Defense.h"
#include "game/progression/levels/ModelLevelManager.h"

namespace game {

REGISTER(ChosenLevel)

void ChosenLevel::onCreate() {
  auto levels = ModelLevelManager::instance();
  if (!levels) return;
  if (!levels->defenceNumber()) levels->curLevelID = level;
  if (auto stages = DefenseLevelConfigManager::Instance()) stages->InitLevelConfig(levels->defenceNumber());
}

}  // namespace game
