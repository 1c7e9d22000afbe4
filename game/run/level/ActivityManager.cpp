#include "game/run/level/ActivityManager.h"

#include "engine/core/Random.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/enemies/NPCManager.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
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
void ActivityManager::OnLevelComplete() { startRoutine(finish()); }

Routine ActivityManager::finish() {
  Ref<PlayerControl> player = PlayerControl::Instance();
  if (player && player->character) player->character->isInvicinble = true;
  Master::SetState(GameState::LevelComplete);
  if (UIManager::instance) UIManager::instance->HidePanel(PanelNames::GameRun(), false);
  co_await seconds(1);
  if (player && player->characterState) player->characterState->speed /= 2;
  if (CameraFollow::Instance) CameraFollow::Instance->OnMissionComplete();
  Master::SetState(GameState::Pause);
  if (player) GameEventDispatcher::dispatcherEvent(player, AnimatorEvent(AnimatorEventType::Mission_Success, Random::range(1, 3), 0));
  co_await seconds(2);
  if (KVUIInterface::instance) KVUIInterface::instance->OnGameEnd(true, int(DynamicData::RunScore()));
}

}  // namespace game
