#include "game/ui/bridge/ChosenLevel.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/enemies/defence/Defense.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"

namespace game {

REGISTER(ChosenLevel)
REGISTER(ChosenRace)

void ChosenLevel::onCreate() {
  auto levels = ModelLevelManager::instance();
  if (!levels) return;
  if (!levels->defenceLevelNumber()) levels->curLevelID = level;
  if (auto stages = DefenseLevelConfigManager::Instance()) stages->InitLevelConfig(levels->defenceLevelNumber());
}

void ChosenRace::choose() {
  GameDataManager::setVal(G_DataType::Game_Mode, int(GameModel::活动));
  GameDataManager::setVal(G_DataType::活动类型, int(ActivityType::争霸赛));
  if (auto levels = ModelLevelManager::instance()) levels->leaveCampaign();
  if (auto screens = KVUIInterface::instance) screens->gameModel = GameModel::活动;
}

}  // namespace game
