/*
 * Picks the rival and reports when it is beaten. CatchByPlayer is reached from ActivityLogic, once
 * the score is passed, and from NPCControl, when the hero overtakes; it passes the news on only in
 * activity mode. Logic and CreateNPC instead put a rival on the road after a certain distance.
 * ActivityLogic and Logic share isShow, so whichever succeeds first stops the other.
 */
#include "game/enemies/rivals/NPCManager.h"

#include "engine/data/Templates.h"
#include "engine/physics/Physics.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/enemies/rivals/NPCControl.h"
#include "game/run/level/ActivityManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(NPCManager)

Ref<NPCManager> NPCManager::Instance() { return sceneInstance<NPCManager>(); }

void NPCManager::Init() {
  // The stored choice is offset by 100: 103 gives npcID 3 and the template NPC/NPC_4. A value
  // below 100 is clamped to the first rival further down.
  npcID = GameDataManager::getVali(G_DataType::参赛NPC) - 100;
  int score = GameDataManager::getVali(G_DataType::挑战分数);
  VelkarLog::Log("NPCManager Init : NPCID : ", npcID, " NPCScore : ", npcScore);
  npcID = std::max(npcID, 0);
  if (score > 0) npcScore = float(score);
  std::string path = NPC_PREFAB_PATH + std::to_string(npcID + 1);
  NPCPrefab = findTemplate(path);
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

void NPCManager::Init(const LevelInfo& level) {
  NPCshowDistance = level.npcShowDistance;
  NPCPrefab = level.prefab;
  if (npcObj) destroy(npcObj);
}
void NPCManager::Logic() {
  if (!isShow && DynamicData::RunDistance() > NPCshowDistance - NPCForwardDistance) CreateNPC();
}
void NPCManager::CreateNPC() {
  auto road = GroundManager::Instance();
  auto hero = PlayerControl::Instance();
  auto start = road && road->curGround && road->GetLastTrackInfo() ? road->curGround->StartPoint() : nullptr;
  if (!start || !hero || !NPCPrefab) return;
  // Set only after the checks, so that Logic tries again next frame while something is still
  // absent.
  isShow = true;
  Vec3 place = hero->object().position() + start->forward().normalized() * 80;
  // If the ray finds no ground, the rival keeps the hero's height.
  if (auto ground = Physics::ray(place + Vec3::up * 100, Vec3::down, 1000, 1u << Layer::Ground)) place = ground->point;
  npcObj = world.copy(NPCPrefab, place + Vec3::up, Quat());
  npcControl = npcObj->get<NPCControl>();
}

}  // namespace game
