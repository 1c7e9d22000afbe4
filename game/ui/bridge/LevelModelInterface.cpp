#include "game/ui/bridge/LevelModelInterface.h"

#include "engine/data/Templates.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/story/StoryManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

void LevelModelInterface::Choose(int level) {
  auto levels = ModelLevelManager::instance();
  levels->curLevelID = level;
  levels->enterGame();
}

static void showResult(int stars, const std::string& goal) {
  if (!UIManager::instance) return;
  UIManager::instance->ShowPanel(PanelNames::GameResultPanel());
  auto panel = UIManager::instance->GetPanel(PanelNames::GameResultPanel());
  auto part = [&](const std::string& path) { return panel ? panel->find(path) : nullptr; };
  auto show = [&](const std::string& path, bool isShown) {
    if (auto found = part(path)) found->setActive(isShown);
  };
  show("Good", stars > 0);
  show("Goal/Stamp", stars > 0);
  show("Bad", stars == 0);
  for (int star = 1; star <= 3; ++star) show("Stars/Star" + std::to_string(star), star <= stars);
  if (auto text = part("Goal/Text")) text->get<Label>()->text = goal;
}

void LevelModelInterface::GameFinish(float point) {
  VelkarLog::Log("GAMEFINISH");
  if (ItemManager::instance)  // won or lost
    ItemManager::instance->AddItem(ItemID::Coin, GameDataManager::getVali(G_DataType::Coin_Collection));
  auto levels = ModelLevelManager::instance();
  if (!levels->getModelLevelMessage()) return showResult(point < 0 ? 0 : 3, "");  // a road without a level of its own
  auto result = levels->gameOverAndGetReward(int(point));
  int next = levels->curLevelID + 1;
  if (result.starNumber > 0 && levels->getModelLevelMessage(next)) Choose(next);
  showResult(result.starNumber, result.target);
}

void LevelModelInterface::EnterModelLevel() { Scenes::load("Game"); }
void LevelModelInterface::ContinueGame() { KVUIInterface::instance->mInf->Resurrection(); }
bool LevelModelInterface::shouldShowHelp() {
  return GameDataManager::getCurrentRoleId() == 100 && RoleManager::instance().GetRoleLevel(100) == 1;
}
void LevelModelInterface::StopBGMWhenModelLevelGameOver() {
  if (MusicManager::instance) MusicManager::instance->StopBGM();
}
void LevelModelInterface::ShowStoryPanel(const StoryClass&) {
  StoryManager::instance->DoCallBack();
}  // nobody speaks yet

}  // namespace game
