/*
 * Connects the campaign to the screens. A start-up step registers one shared LevelModelInterface
 * with ModelLevelUIController, and its overrides pass requests on to panels and managers. The
 * chosen level is kept in ModelLevelManager's curLevelID, which Choose sets before it calls
 * enterGame.
 */
#include "game/ui/bridge/LevelModelInterface.h"

#include "engine/data/Templates.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/story/StoryManager.h"
#include "game/screens/run/ChallengeResultPanel.h"
#include "game/screens/run/GameResultUI.h"
#include "game/screens/shop/UIPushManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

static StartUp start(StartStep::ModelLevelInterface, [] {
  ModelLevelUIController::ModelLevelImpl = std::make_shared<LevelModelInterface>();
  auto levels = ModelLevelManager::instance();
  // An ID of 0 or less means that no level is chosen yet. With a lastLevelIndex of 12 and a level
  // number of 10, Choose gets 10.
  if (levels && levels->curLevelID <= 0)
    LevelModelInterface::Choose(std::min(levels->lastLevelIndex(), levels->getLevelNumber()));
});

// Needs an existing ModelLevelManager; both callers here check for it first.
void LevelModelInterface::Choose(int level) {
  auto levels = ModelLevelManager::instance();
  levels->curLevelID = level;
  levels->enterGame();
}

void LevelModelInterface::ChooseNext() {
  auto levels = ModelLevelManager::instance();
  // A level without a message counts as missing, so the current level then stays chosen.
  if (levels && levels->getModelLevelMessage(levels->curLevelID + 1)) Choose(levels->curLevelID + 1);
}

void LevelModelInterface::GameFinish(float point) {
  VelkarLog::Log("GAMEFINISH");
  // For a challenge, only the sign counts: 0 gives true, -1 gives false. Otherwise the fraction is
  // cut off, so 2.7 becomes 2.
  if (KVUIInterface::instance->CurLevelType == LevelType::ChallengLv)
    ChallengeResultPanel::Show(point >= 0, 0);
  else
    GameResultUI::Show(int(point));
}

std::shared_ptr<PushMessage> LevelModelInterface::GetPushMessage(int levelId, int Position) {
  return UIPushManager::instance ? UIPushManager::instance->GetPushMessage(levelId, Position) : nullptr;
}
void LevelModelInterface::EnterModelLevel() { KVUIInterface::instance->GoToLevelModelScene(); }
void LevelModelInterface::ContinueGame() { KVUIInterface::instance->PayResurrect(); }
bool LevelModelInterface::isNewPlayer() {
  // Looks at the selected role, not at the owned ones: selecting another role also ends the help.
  return GameDataManager::getCurrentRoleId() == 100 && RoleManager::instance().GetRoleLevel(100) == 1;
}
void LevelModelInterface::StopBGMWhenModelLevelGameOver() {
  if (MusicManager::instance) MusicManager::instance->StopBGM();
}
void LevelModelInterface::ShowStoryPanel(const StoryClass&) {
  StoryManager::instance->DoCallBack();
}  // nobody speaks yet

}  // namespace game
