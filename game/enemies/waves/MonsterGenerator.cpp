/*
 * Spawns the monsters of a wave, and converts waves to and from level records. The wave's Update
 * passes each frame to the spawners that aren't finished; a spawner advances its timer, shows its
 * effect and creates a monster when one is due. The monster comes from SpawnManager and is
 * configured, placed and activated before it gets its path and target. A spawner's Init fetches
 * the effect and the path controller, so without it neither is available.
 */
#include "game/enemies/waves/MonsterGenerator.h"

#include "engine/picture/ParticleSystem.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/defence/Defense.h"
#include "game/enemies/defence/DefenseProtectObj.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/enemies/monster/MonsterMovePathController.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(MonsterGenerator)
REGISTER(MonsterGneratorConfig)

static constexpr float effectLeadTime = 0.3f;  // seconds between the effect and the first monster

// ---- A spawner --------------------------------------------------------------------------------------
void MonsterGenerator::Init(Ref<SceneObject> target) {
  prepare(target);
  mMovePathControl = creationPoint ? creationPoint->get<MonsterMovePathController>() : nullptr;
  // Init may be called again; without this, the earlier effect would stay under the creation
  // point.
  if (showEffect) destroy(showEffect);
  showEffect = nullptr;
  auto pools = SpawnManager::Instance();
  // The last condition also stores the effect, so it is reached only when there is an ID, a place
  // and a pool.
  if (showEffectID <= 0 || !creationPoint || !pools || !(showEffect = pools->GetEffectPrefabByID(showEffectID))) return;
  showEffect->setParent(creationPoint);
  showEffect->setLocalPosition({});
  showEffect->setLocalRotation({});
  FixPSSize(*showEffect, showEffectSize);
  showEffect->setActive(false);
}

void MonsterGenerator::FixPSSize(SceneObject& effect, float factor) {
  for (auto& particles : effect.getAllInChildren<ParticleSystem>(true)) {
    // Scaling both ends keeps the random spread in proportion: with a factor of 1.5, 2 to 4
    // becomes 3 to 6. The factor multiplies the current size, so a second call on the same effect
    // would scale it again.
    particles->startSize.low *= factor;
    particles->startSize.high *= factor;
  }
}

void MonsterGenerator::Update(int loopTimes) {
  bool isMonsterDue = advanceTimer();
  // With a createTime of 2, the effect appears once the timer passes 1.7. The timer has already
  // been advanced for this frame.
  if (showEffect && (isEnable || timer > createTime - effectLeadTime)) showEffect->setActive(true);
  if (isMonsterDue) CreateMonster(loopTimes);
}

void MonsterGenerator::CreateMonster(int loopTimes) {
  // Counted before the lookup, so a failed spawn also uses up one of the spawner's monsters.
  ++createNum;
  auto pools = SpawnManager::Instance();
  auto spawned = pools ? pools->GetSpawnObject(SpawnType::怪物, monsterId) : nullptr;
  monsterCtrl = spawned ? spawned->get<MonsterControl>() : nullptr;
  if (!monsterCtrl) {  // count the missing monster as gone, or the wave would never end
    VelkarLog::Log("SpawnManager上" + std::to_string(monsterId) + "号怪物为空！！！");
    if (MonsterManager::Instance) ++MonsterManager::Instance->monsterRemovedNum;
    return;
  }
  configureMonster(*monsterCtrl);
  place(*spawned);
  spawned->setActive(true);
  monsterCtrl->flyPosId = -1;
  monsterCtrl->showDis = 1000;
  monsterCtrl->SetWaveBorn();
  choosePath(*monsterCtrl);
  monsterCtrl->Init(this, chooseTarget(), loopTimes);
}
Ref<SceneObject> MonsterGenerator::chooseTarget() const {
  // Checked anew for each monster, so those created after the tower has fallen start with the next
  // target.
  if (tower && tower->IsActive()) return &tower->object();
  auto ally = DefenseProtectObj::instance;
  return ally ? Ref<SceneObject>(&ally->object()) : monsterTarget;
}

void MonsterGenerator::choosePath(MonsterControl& monster) {
  // The controller is asked again for each monster. Without one, the path that is already set
  // stays in use.
  if (mMovePathControl) mMovePathCfg = mMovePathControl->GetMovePath();
  if (!mMovePathCfg) return;
  if (monster.idleMoveComponent)
    assignPath(*monster.idleMoveComponent, *mMovePathCfg);
  else
    monster.SetMoveConfig(*mMovePathCfg, *this);
}

void MonsterGenerator::Serialize(MonsterGeneratorInfoData& info) const {
  write(info);
  info.MonsterID = monsterId;
  info.showEffectID = showEffectID;
  info.showEffectSize = showEffectSize;
}
void MonsterGenerator::DeSerialize(const MonsterGeneratorInfoData& info, SceneObject& trigger) {
  read(info, trigger);
  monsterId = info.MonsterID;
  showEffectID = info.showEffectID;
  showEffectSize = info.showEffectSize;
}

// ---- A wave -----------------------------------------------------------------------------------------
int MonsterGneratorConfig::GetTotalNum() const {
  int total = 0;
  for (auto& generator : generators) total += generator.maxNum;
  return total;
}
void MonsterGneratorConfig::Update(int loopTimes) {
  for (auto& generator : generators)
    if (!generator.IsFinish()) generator.Update(loopTimes);
}

// Calls `f(recordField, waveField)` for each field that is copied unchanged between the record and the wave.
template <class Info, class Wave, class F> static void forEachFieldPair(Info& info, Wave& wave, F f) {
  f(info.interval, wave.interval);
  f(info.changeCamera, wave.changeCamera);
  f(info.changeCameraId, wave.changeCameraId);
  f(info.changeToMech, wave.changeToMech);
  f(info.mechId, wave.mechId);
  f(info.useFirstView, wave.useFirstView);
  f(info.isBossFight, wave.isBossFight);
}
void MonsterGneratorConfig::Serialize(MonsterGeneratorConfigInfoData& info) const {
  // Saving and loading share one list of fields and differ only in the direction of the lambda, so
  // a field added to forEachFieldPair is covered in both.
  forEachFieldPair(info, *this, [](auto& field, auto& value) { field = value; });
  info.generators.Remove();
  for (auto& generator : generators)
    generator.Serialize(*info.generators.emplace_back(std::make_shared<MonsterGeneratorInfoData>()));
}
void MonsterGneratorConfig::DeSerialize(const MonsterGeneratorConfigInfoData& info, SceneObject& trigger) {
  forEachFieldPair(info, *this, [](auto& field, auto& value) { value = field; });
  generators.clear();
  // Null records are skipped, so three records with one null among them give two spawners.
  for (auto& record : info.generators)
    if (record) generators.emplace_back().DeSerialize(*record, trigger);
}

}  // namespace game
