/*
 * Steps through the waves of a level. Init stores the callbacks, readies the spawners and starts
 * the first interval; onFrame then waits, spawns or moves on to the next wave. Progress rests on
 * two numbers: waveTotalNum, and monsterRemovedNum in MonsterManager, which starts again at 0 for
 * each wave. waveCallBack can hold back the next wave, and finish calls the other callback after
 * the last one. isEnable gates all of this, and OnHelpCGEnd and OnHintEnd turn it on.
 */
#include "game/enemies/waves/MonsterGeneratorManager.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/camera/CameraFollow.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(MonsterGeneratorManager)

static void setRemovedMonsterCount(int num) {
  if (MonsterManager::Instance) MonsterManager::Instance->monsterRemovedNum = num;
}
static void applyWaveCamera(const MonsterGneratorConfig& wave, bool isQuick) {
  if (wave.changeCamera && CameraFollow::Instance)
    CameraFollow::Instance->SetCameraAttribute(wave.changeCameraId, isQuick);
  // Written for each wave, so that a wave without first view switches it off again.
  if (auto hero = PlayerControl::Instance()) hero->useFirstView = wave.useFirstView;
}

// ---- Start ------------------------------------------------------------------------------------------
void MonsterGeneratorManager::Init(AfterFinishCallBack onFinish, AfterWaveFinishCallBack onWave) {
  callback = std::move(onFinish);
  waveCallBack = std::move(onWave);
  if (PlayerAttackCtrl::Instance) PlayerAttackCtrl::Instance->isShowSummonBtn = false;
  setRemovedMonsterCount(0);
  waveID = 0;
  if (generatorConfigs.empty()) return finish();  // there are no waves, so let the hero run on
  for (auto& wave : generatorConfigs)
    for (auto& generator : wave.generators) {
      if (wave.isBossFight)
        generator.reset();
      else
        generator.Init(monsterTarget);
    }

  auto& first = generatorConfigs.front();
  // A total of 0 makes isWaveFinish true at once (0 >= 0), so onFrame also cuts the interval
  // short.
  waveTotalNum = first.isBossFight ? 0 : first.GetTotalNum();
  beginWaveInterval();
  Log::error("1当前总怪数" + std::to_string(waveTotalNum));
  applyWaveCamera(first, true);
  setLevelTarget();
  isEnable = true;
  showAlert(1);
}

void MonsterGeneratorManager::setLevelTarget() const {
  auto run = GameControl::Instance();
  auto level = LevelModelManager::Instance();
  if (!run || !run->isLevelMode || !level) return;
  // Relies on the order of LevelType: the values from KillEnemy to KillBoss must stay next to each
  // other.
  if (level->type >= LevelType::KillEnemy && level->type <= LevelType::KillBoss)
    level->SetTargetNum(float(GetMonsterTotalNum()));
}
void MonsterGeneratorManager::showAlert(int wave) const {
  if (KVUIInterface::instance)
    KVUIInterface::instance->ShowTowerAlert(wave, waveTotalNum, int(generatorConfigs.size()));
}

// ---- Waves ------------------------------------------------------------------------------------------
void MonsterGeneratorManager::beginWaveInterval() {
  waveInterval = generatorConfigs[size_t(waveID)].interval;
  intervalTime = 0;
  isWaitInterval = true;
}

void MonsterGeneratorManager::onFrame() {
  if (!isEnable || !Master::IsGameRun()) return;
  if (isWaitInterval) {
    // With an interval of 3 and frames of 0.5 seconds, the sixth frame ends the wait and the
    // spawners start on the seventh.
    intervalTime += Time::delta;
    isWaitInterval = !isWaveFinish() && intervalTime < waveInterval;
  } else if (!isWaveFinish()) {
    generatorConfigs[size_t(waveID)].Update(loopTimes);
  } else if (!waveCallBack || waveCallBack(waveID + 1)) {
    // The callback received the number of the finished wave, counted from 1. When it returns
    // false, the wave stays finished and the callback is asked again on the next active frame.
    startNextWave();
  }
}

void MonsterGeneratorManager::startNextWave() {
  ++waveID;
  if (curConfig()) return prepareWave();
  VelkarLog::Log("塔防结束！");
  finish();
}
void MonsterGeneratorManager::finish() {
  // Cleared before the callback runs, because a callback that calls Init sets it to true, and that
  // value has to last.
  isEnable = false;
  auto onFinish = callback;  // a copy, because the callback may restart the waves
  if (onFinish) onFinish(finishDelyTime);
}
void MonsterGeneratorManager::prepareWave() {
  auto& wave = generatorConfigs[size_t(waveID)];
  beginWaveInterval();
  waveTotalNum = wave.GetTotalNum();
  Log::error("2当前总怪数" + std::to_string(waveTotalNum));
  // Without this, 8 monsters removed in the previous wave would end a wave of 6 before it began.
  setRemovedMonsterCount(0);
  VelkarLog::Log("第" + std::to_string(waveID + 1) + "波即将来临");
  applyWaveCamera(wave, false);
}

const MonsterGneratorConfig* MonsterGeneratorManager::curConfig() const {
  return waveID < int(generatorConfigs.size()) ? &generatorConfigs[size_t(waveID)] : nullptr;
}
bool MonsterGeneratorManager::isWaveFinish() const {
  return !MonsterManager::Instance || MonsterManager::Instance->monsterRemovedNum >= waveTotalNum;
}
void MonsterGeneratorManager::AddMonsterTotalNum(int num) {
  // Postpones the end of the current wave: 8 plus 2 needs 10 removals. prepareWave overwrites the
  // total, so the addition doesn't carry over.
  waveTotalNum += num;
  Log::error("3当前总怪数" + std::to_string(waveTotalNum));
}
int MonsterGeneratorManager::GetMonsterTotalNum() const {
  int total = 0;
  for (auto& wave : generatorConfigs) total += wave.GetTotalNum();
  VelkarLog::Log("怪物总数：" + std::to_string(total));
  return total;
}

void MonsterGeneratorManager::OnHelpCGEnd() {
  isEnable = true;
  showAlert(waveID + 1);
}
void MonsterGeneratorManager::OnHintEnd() {
  isEnable = true;
  // The numbering runs on through repeats: with 3 waves, waveID 1 and loopTimes 2, the alert shows
  // wave 8.
  showAlert(waveID + loopTimes * int(generatorConfigs.size()) + 1);
}

// ---- Level data and level editor --------------------------------------------------------------------
void MonsterGeneratorManager::Serialize(DataRecords<MonsterGeneratorConfigInfoData>& infos) const {
  // Without waves, the records passed in stay as they are.
  if (generatorConfigs.empty()) return;
  infos.clear();
  for (auto& wave : generatorConfigs)
    wave.Serialize(*infos.emplace_back(std::make_shared<MonsterGeneratorConfigInfoData>()));
}
void MonsterGeneratorManager::DeSerialize(const DataRecords<MonsterGeneratorConfigInfoData>& infos) {
  generatorConfigs.clear();
  for (auto& info : infos)
    if (info) generatorConfigs.emplace_back().DeSerialize(*info, object());
}

Ref<SceneObject> addMovePathPoint(SceneObject& owner) {
  auto paths = owner.getAllInChildren<MonsterMovePathConfig>(true);
  // The new name is one above that of the last path: after "4" comes "5". If that name isn't a
  // number, the count of paths is used instead. The first point becomes "1".
  int number = 0;
  if (!paths.empty() && !readText(number, paths.back()->object().name)) number = int(paths.size());
  auto point = SceneObject::create(std::to_string(number + 1), &owner);
  point->add<MonsterMovePathConfig>();
  return point;
}
Ref<SceneObject> MonsterGeneratorManager::CreateMovePathPoint() { return addMovePathPoint(object()); }

}  // namespace game
