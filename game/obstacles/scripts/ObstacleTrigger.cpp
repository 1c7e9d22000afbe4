#include "game/obstacles/scripts/ObstacleTrigger.h"

#include "engine/core/Log.h"
#include "engine/motion/Clocks.h"
#include "engine/physics/Collider.h"
#include "game/combat/weapons/ChangeShootAttri.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/enemies/waves/SimpleCreateMonster.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/obstacles/movement/BaseMovePathInfo.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/triggers/RoadChooser.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/ground/RainbowManger.h"

namespace game {

REGISTER(ObstacleTrigger)

void ObstacleTrigger::onCreate() {
  if (!timeline) timeline = get<Timeline>();
  if (timeline) return;
  timeline = object().add<Timeline>();
  timeline->clock = "Monster";
}
void ObstacleTrigger::onEnable() {
  GameEventDispatcher::addListener(MonsterDieEvent::name, {this, &ObstacleTrigger::OnTargetDie});
}
void ObstacleTrigger::onDisable() {
  GameEventDispatcher::removeListener(MonsterDieEvent::name, {this, &ObstacleTrigger::OnTargetDie});
  releaseCamera();
  cutsceneMode_.drop();
  mode_.drop();
}

// ---- Building ---------------------------------------------------------------------------------------
template <class T> void ObstacleTrigger::addOrRemoveComponent(Ref<T>& companion, bool isUsed) {
  if (!isUsed) {
    companion = nullptr;
    if (auto carried = get<T>()) destroyNow(carried);
  } else if (!companion) {
    companion = object().getOrAdd<T>();
  }
}

void ObstacleTrigger::DeSerialize(std::shared_ptr<ObstacleTriggerInfo> info) {
  containerId = info->containerId;
  object().setLocalPosition(info->localPosition);
  object().setLocalRotation(info->localRotation);
  object().setLocalScale(info->localScale);
  useTankAfterAll = info->useTankAfterAll;
  useFireAfterAll = info->useFireAfterAll;
  wakeMonsterTime = info->wakeMonsterTime;
  DontShowFinishCG = info->DontShowFinishCG;
  executeQuene = info->ecfgs;
  afterDefenseExecuteQuene = info->afterDefenseEcfgs;
  afterWavaExecuteQuene = info->afterWaveDefenseEcfgs;
  buildPaths(*info);

  addOrRemoveComponent(simpleCreaterMonster, info->useSimpleMonsterGenerator);
  addOrRemoveComponent(monsterGeneratorManager, info->useMonsterGeneratorManager);
  addOrRemoveComponent(changeShootAttir, info->useChangeShootAttri);
  addOrRemoveComponent(roadChooser, info->useRoadChooser);
  changeCameraAttris.clear();
  if (info->useChangeCameraAttri)
    for (auto& camera : info->changeCameraData)
      if (camera) changeCameraAttris.emplace_back(*camera);

  if (simpleCreaterMonster) simpleCreaterMonster->DeSerialize(info->smgInfoDatas);
  if (changeShootAttir) changeShootAttir->DeSerialize(*info);
  if (monsterGeneratorManager) {
    monsterGeneratorManager->finishDelyTime = info->finishDelyTime;
    monsterGeneratorManager->DeSerialize(info->mgCfgs);
  }
  if (roadChooser) roadChooser->DeSerialize(*info);
}

void ObstacleTrigger::buildPaths(const ObstacleTriggerInfo& info) {
  for (auto& [name, start] : std::exchange(movePathTransList, {}))
    if (start) destroyNow(start);
  for (auto& record : info.movePathInfoDatas) {
    if (!record) continue;
    auto start = SceneObject::create(record->createPointName, &object());
    start->setLocalPosition(record->localCreatePos);
    start->setLocalEulerAngles(record->localCreateRot);
    auto path = start->add<MonsterMovePathConfig>();
    path->type = ObstacleMoveType(record->MoveType);
    path->DeSerialize(*record);
    movePathTransList[record->createPointName] = start;
  }
  cameraShowPathes.clear();
  for (auto& name : info.camPathNames) {
    auto path = movePathTransList.find(name);
    if (path == movePathTransList.end()) Log::warning("camera path '" + name + "' not found in a level script");
    cameraShowPathes.push_back(path == movePathTransList.end() ? nullptr : path->second);
  }
}

void ObstacleTrigger::Init() {
  if (simpleCreaterMonster) simpleCreaterMonster->Init();
  stopRoutine(waveRoutine_);
  col = get<Collider>();
  if (col) col->setEnabled(true);
}

// ---- Playing ----------------------------------------------------------------------------------------
static bool isLevelComplete() {
  auto control = GameControl::Instance();
  auto level = LevelModelManager::Instance();
  return control && control->isLevelMode && level && level->isComplete;
}

// Returns true while the hero is flying to the rainbow road or above it. Triggers on the ground must ignore him then.
static bool isHeroOnRainbowRoad() { return RainbowManger::instance && RainbowManger::instance->isInRainbow; }

void ObstacleTrigger::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag != "Player" || isTriggered || isLevelComplete() || isHeroOnRainbowRoad()) return;
  isTriggered = true;
  if (col) col->setEnabled(false);
  if (monsterGeneratorManager) stopHero();
  startRoutine(ExecuteQuene(executeQuene));
}

Routine ObstacleTrigger::ExecuteQuene(Steps steps) {
  if (steps.empty()) co_return;
  playerUpRotAngle = 0;
  Routine all = ExecuteWaveQuene(steps);
  co_await std::move(all);
  if (!monsterGeneratorManager) applyFinalFireSetting();
}
Routine ObstacleTrigger::ExecuteWaveQuene(Steps steps) {
  float at = 0;
  for (auto& step : steps) {
    if (!step) continue;
    float delyTime = step->startTime - at;
    at = step->startTime;
    if (delyTime > 0) {
      Wait due = timeline->wait(delyTime);
      co_await due;
    }
    Execute(*step);
  }
}

void ObstacleTrigger::applyFinalFireSetting() {
  auto hero = PlayerControl::Instance();
  if (needConfigFireEnable && hero) hero->EnableBulletEmitter(useFireAfterAll);
}

// ---- Waves ------------------------------------------------------------------------------------------
void ObstacleTrigger::startWaves() {
  auto hero = PlayerControl::Instance();
  if (!monsterGeneratorManager || !hero || !hero->attackCtrl) return;
  hero->attackCtrl->monsterGenManager = monsterGeneratorManager;
  Ref<ObstacleTrigger> me = this;
  monsterGeneratorManager->Init(whileAlive(this, &ObstacleTrigger::AfterMonsterGenFinish),
                                [me](int wave) { return !me || me->AfterWaveFinish(wave); });
}

bool ObstacleTrigger::AfterWaveFinish(int wave) {
  if (afterWavaExecuteQuene.empty()) return true;
  if (waveRoutine_) return false;
  Steps curWaveExecute;
  for (auto& step : afterWavaExecuteQuene) {
    if (!step || step->WaveID != wave) continue;
    VelkarLog::Log("wave FINNISH" + std::to_string(wave));
    curWaveExecute.push_back(step);
  }
  std::stable_sort(curWaveExecute.begin(), curWaveExecute.end(),
                   [](auto& a, auto& b) { return a->startTime < b->startTime; });
  waveRoutine_ = startRoutine(ExecuteWaveQuene(curWaveExecute));
  return true;
}

void ObstacleTrigger::AfterMonsterGenFinish(float delay) {
  // `isEnable` is still true if a script step has ended the waves early.
  if (monsterGeneratorManager) monsterGeneratorManager->isEnable = false;
  applyFinalFireSetting();
  if (delay > 0)
    timeline->callAfter(delay, Ref<ObstacleTrigger>(this), &ObstacleTrigger::DoPreGameMode);
  else
    DoPreGameMode();
  stopRoutine("ExecuteQuene");
  startRoutine(ExecuteQuene(afterDefenseExecuteQuene));
}

// ---- For the level editor ---------------------------------------------------------------------------
void ObstacleTrigger::OnDrawGizmos() const {
  if (auto box = get<BoxCollider>())
    SceneView::Box(Matrix::of(object().position(), {}, Vec3::one), box->center, box->size, Colour::green);
}

void ObstacleTrigger::SortExecuteQuene() {
  auto sort = [](Steps& steps, auto key) {
    std::stable_sort(steps.begin(), steps.end(), [key](auto& a, auto& b) { return (*a).*key < (*b).*key; });
  };
  sort(executeQuene, &ExecuteConfigInfoData::startTime);
  sort(afterDefenseExecuteQuene, &ExecuteConfigInfoData::startTime);
  sort(afterWavaExecuteQuene, &ExecuteConfigInfoData::ExecuteID);
}

DataRecords<BaseMovePathInfoData> ObstacleTrigger::GetAllMovePathInfos() const {
  DataRecords<BaseMovePathInfoData> infos;
  for (auto& path : object().getAllInChildren<MonsterMovePathConfig>()) {
    auto info = std::make_shared<BaseMovePathInfo>();
    infos.push_back(info);
    info->createPointName = path->object().name;
    info->localCreatePos = path->object().localPosition();
    info->localCreateRot = path->object().localEulerAngles();
    info->needDestroyWhenMoveEnd = path->needDestroyWhenMoveEnd;
    info->MoveType = int(path->type);
    info->Serialize(*path);
  }
  return infos;
}

}  // namespace game
