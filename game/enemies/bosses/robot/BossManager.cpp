#include "game/enemies/bosses/robot/BossManager.h"

#include "game/enemies/bosses/BossKill.h"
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
  Vec3 position = activeBoss ? activeBoss->position() : Vec3();
  activeBoss = nullptr;
  if (auto road = GroundManager::Instance()) road->groundType = GroundType::Normal;
  endBossTime = float(Time::now);
  if (LevelModelManager::Instance()) countBossKill(position);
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
