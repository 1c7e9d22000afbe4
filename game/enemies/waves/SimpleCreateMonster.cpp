#include "game/enemies/waves/SimpleCreateMonster.h"

#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(SimpleMonsterGenerator)
REGISTER(SimpleCreateMonster)

// ---- A spawner --------------------------------------------------------------------------------------
void SimpleMonsterGenerator::Update() {
  if (advanceTimer()) CreateMonster();
}

void SimpleMonsterGenerator::CreateMonster() {
  ++createNum;
  auto pools = SpawnManager::Instance();
  auto spawned = spawnTemplate && pools ? pools->GetSpawnObjectByPrefab(spawnTemplate, false) : nullptr;
  if (!spawned) return VelkarLog::Log("少年，怪物预制体没有挂啊啊！！");
  monsterCtrl = spawned->get<MonsterControl>();
  obstacleCom = spawned->get<ObstacleComponent>();
  if (monsterCtrl) configureMonster(*monsterCtrl);
  if (obstacleCom) obstacleCom->RestoreTemplateValues();
  place(*spawned);
  spawned->setActive(true);
  if (monsterCtrl) {
    copyPathTo(monsterCtrl->idleMoveComponent);
    monsterCtrl->Init(this, nullptr, 0);
  } else if (obstacleCom) {
    obstacles_.push_back(spawned);
    copyPathTo(spawned->get<ObstacleMoveComponent>());
    obstacleCom->Init(this);
  }
}

void SimpleMonsterGenerator::ReturnObstacles() {
  // Some obstacles may have been destroyed at the end of their path.
  for (auto& spawned : std::exchange(obstacles_, {}))
    if (spawned) SpawnManager::returnToPool(spawned);
}

void SimpleMonsterGenerator::copyPathTo(Ref<ObstacleMoveComponent> move) const {
  if (!move || !mMovePathCfg) return;
  assignPath(*move, *mMovePathCfg);
  if (move->type == ObstacleMoveType::静态障碍) move->isLocal = mMovePathCfg->isLocal;
}

void SimpleMonsterGenerator::Serialize(SimpleMonsterGeneratorInfoData& info) const {
  write(info);
  auto monster = spawnTemplate ? spawnTemplate->get<MonsterControl>() : nullptr;
  auto obstacle = spawnTemplate && !monster ? spawnTemplate->get<ObstacleComponent>() : nullptr;
  info.isMonster = bool(monster);
  info.isObstacle = bool(obstacle);
  info.MonsterID = monster ? monster->monsterID : 0;
  info.ObstacleID = obstacle ? obstacle->obstacleID : 0;
}
void SimpleMonsterGenerator::DeSerialize(const SimpleMonsterGeneratorInfoData& info, SceneObject& trigger) {
  read(info, trigger);
  spawnTemplate = nullptr;
  auto pools = SpawnManager::Instance();
  if (!pools || (!info.isMonster && !info.isObstacle)) return;
  auto& table = info.isMonster ? pools->monsterPrefabs : pools->prefabs;
  int id = info.isMonster ? info.MonsterID : info.ObstacleID;
  if (id >= 1 && id <= int(table.size())) spawnTemplate = table[size_t(id) - 1];
}

// ---- All spawners -----------------------------------------------------------------------------------
void SimpleCreateMonster::Init() {
  for (auto& generator : generators) generator.Init(nullptr);
  isEnable = false;
}
void SimpleCreateMonster::onFrame() {
  if (!isEnable) return;
  for (auto& generator : generators)
    if (!generator.IsFinish()) generator.Update();
}
void SimpleCreateMonster::onDisable() {
  for (auto& generator : generators) generator.ReturnObstacles();
}

void SimpleCreateMonster::Serialize(DataRecords<SimpleMonsterGeneratorInfoData>& infos) const {
  if (generators.empty()) return;
  infos.clear();
  for (auto& generator : generators)
    generator.Serialize(*infos.emplace_back(std::make_shared<SimpleMonsterGeneratorInfoData>()));
}
void SimpleCreateMonster::DeSerialize(const DataRecords<SimpleMonsterGeneratorInfoData>& infos) {
  generators.clear();
  for (auto& info : infos)
    if (info) generators.emplace_back().DeSerialize(*info, object());
}
Ref<SceneObject> SimpleCreateMonster::CreateMovePathPoint() { return addMovePathPoint(object()); }

}  // namespace game
