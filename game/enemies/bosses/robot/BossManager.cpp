#include "game/enemies/bosses/robot/BossManager.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(BossManager)
REGISTER(BossSpawn)

Ref<SceneObject> BossManager::CreateBoss(int id) {
  auto pools = SpawnManager::Instance();
  if (activeBoss || !pools) return nullptr;
  activeBoss = pools->GetBossObject(id);
  if (activeBoss) activeBoss->setActive(true);
  return activeBoss;
}

void BossManager::EndBossRoad() {
  activeBoss = nullptr;
  if (auto road = GroundManager::Instance()) road->groundType = GroundType::Normal;
  endBossTime = float(Time::now);
  if (!LevelModelManager::Instance()) return;
  GameDataManager::addVal(G_DataType::Kill_NPC_Batter, 1);
  GameDataManager::addVal(G_DataType::Kill_NPC, 1);
}

void BossSpawn::onEnable() {
  if (bornAfterMonsterKilledNum == 0) requestBoss();
}
void BossSpawn::onFrame() {
  auto monsters = MonsterManager::Instance;
  if (!isCreated && monsters && float(monsters->monsterKilledNum) >= bornAfterMonsterKilledNum) requestBoss();
}
void BossSpawn::requestBoss() {
  isCreated = true;
  startRoutine(create());
}

Routine BossSpawn::create() {
  co_await seconds(1);
  auto boss = BossManager::instance ? BossManager::instance->CreateBoss(ID) : nullptr;
  if (!boss) co_return;
  boss->setPosition(object().position());
  boss->setRotation(object().rotation());
  if (auto road = GroundManager::Instance()) road->groundType = GroundType::Boss;
  boss->send("Init", Need::None);
}

}  // namespace game
