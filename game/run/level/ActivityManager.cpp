#include "game/run/level/ActivityManager.h"

#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/enemies/rivals/NPCManager.h"
#include "game/run/level/LevelEnding.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Master.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(ActivityManager)

Ref<ActivityManager> ActivityManager::Instance() { return sceneInstance<ActivityManager>(); }

void ActivityManager::Initialize() {
  activityType = ActivityType(GameDataManager::getVali(G_DataType::活动类型));
  gameModel = GameModel(GameDataManager::getVali(G_DataType::Game_Mode));
  if (gameModel != GameModel::活动) return setEnabled(false);
  if (auto rivals = NPCManager::Instance()) rivals->Init();
}
void ActivityManager::onFrame() {
  if (!Master::IsGameRun()) return;
  if (auto rivals = NPCManager::Instance()) rivals->ActivityLogic();
}
void ActivityManager::OnLevelComplete() {
  // This function is called twice if the hero overtakes the rival and beats his score in the same frame.
  if (!RunKeeper::hasEnded()) startRoutine(finish());
}

Ref<ActivityManager> ActivityManager::race() {
  auto activity = Instance();
  return activity && activity->IsGameMode(GameModel::活动) ? activity : nullptr;
}
std::string ActivityManager::goal() const { return "超过对手，或得分超过" + std::to_string(scoreToBeat()); }
int ActivityManager::scoreToBeat() const {
  auto rivals = NPCManager::Instance();
  return rivals ? int(rivals->npcScore) : 0;
}

Routine ActivityManager::finish() {
  ending::makeHeroInvincible();
  ending::killMonsters();
  Master::SetState(GameState::LevelComplete);
  if (UIManager::instance) UIManager::instance->HidePanel(PanelNames::GameRun(), false);
  co_await seconds(1);
  ending::landHero();
  ending::slowDownHero();
  ending::moveCameraToEndView();
  Master::SetState(GameState::Pause);
  ending::playResultSound(true);
  ending::playHeroAnimation(AnimatorEventType::Mission_Success);
  co_await seconds(2);
  if (KVUIInterface::instance) KVUIInterface::instance->OnGameEnd(true, int(DynamicData::RunScore()));
}

}  // namespace game
