#include "game/enemies/NPCManager.h"

#include <algorithm>

#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/run/level/ActivityManager.h"

namespace game {

REGISTER(NPCManager)

Ref<NPCManager> NPCManager::Instance() { return sceneInstance<NPCManager>(); }

void NPCManager::Init() {
  int id = GameDataManager::getVali(G_DataType::参赛NPC) - 100;
  int score = GameDataManager::getVali(G_DataType::挑战分数);
  VelkarLog::Log("NPCManager Init : NPCID : ", id, " NPCScore : ", npcScore);
  npcID = std::max(id, 0);
  if (score > 0) npcScore = float(score);
}

void NPCManager::ActivityLogic() {
  if (isShow || DynamicData::RunScore() <= npcScore) return;
  isShow = true;
  CatchByPlayer();
}

void NPCManager::CatchByPlayer() {
  auto activity = ActivityManager::Instance();
  if (activity && activity->IsGameMode(GameModel::活动)) activity->PlayerCatchNPC(npcID);
}

}  // namespace game
