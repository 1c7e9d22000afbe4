// Runs waves of monsters one after the other. Each wave starts after a pause and ends when its last monster is gone.
//
//   waves->Init([](float delay) { … }, [](int wave) { return true; });  // either callback may be null
//
// MonsterManager counts the monsters that are gone. If a monster is never removed, its wave never ends.
#pragma once
#include "game/enemies/waves/MonsterGenerator.h"

namespace game {

using AfterFinishCallBack = std::function<void(float delay)>;  // called with `finishDelyTime` after the last wave
// Called after each wave with its number, counted from 1. If it returns false, it is called again in the next frame,
// and the next wave doesn't start yet.
using AfterWaveFinishCallBack = std::function<bool(int wave)>;

class MonsterGeneratorManager final : public Component {
 public:
  COMPONENT(MonsterGeneratorManager, Component, generatorConfigs, monsterTarget, finishDelyTime, waveInterval, waveID,
            isEnable, waveTotalNum, loopTimes, intervalTime, isWaitInterval, AddMonsterTotalNum, GetMonsterTotalNum,
            isWaveFinish, hasFinished)
  void onCreate() override { loopTimes = 0; }
  void onEnable() override { isEnable = false; }
  void onFrame() override;

  void Init(AfterFinishCallBack, AfterWaveFinishCallBack);  // starts the waves from the beginning
  void SetWaveCallBack(AfterWaveFinishCallBack f) { waveCallBack = std::move(f); }
  void AddMonsterTotalNum(int num);  // increases the number of monsters that must be gone before the current wave ends
  int GetMonsterTotalNum() const;    // number of monsters in all waves
  bool isWaveFinish() const;
  bool hasFinished() const { return !curConfig(); }  // true after the last wave
  const MonsterGneratorConfig* curConfig() const;    // returns null after the last wave

  void OnHelpCGEnd();
  void OnHintEnd();

  // ---- Level data and level editor ----
  void Serialize(DataRecords<MonsterGeneratorConfigInfoData>&) const;
  void DeSerialize(const DataRecords<MonsterGeneratorConfigInfoData>&);
  Ref<SceneObject> CreateMovePathPoint();

  std::vector<MonsterGneratorConfig> generatorConfigs;
  // New monsters attack this object if there is no tower and no ally. Null means the hero.
  Ref<SceneObject> monsterTarget;
  float finishDelyTime = 0;  // delay that is passed to the finish callback
  int waveID = 0;            // index of the current wave, from 0
  bool isEnable = false;     // true while the waves are running
  int waveTotalNum = 0;      // number of monsters that must be gone before the current wave ends
  int loopTimes = 0;
  float waveInterval = 3;  // length of the pause before the current wave, in seconds
  float intervalTime = 0;  // seconds since the pause began
  bool isWaitInterval = false;

 private:
  void beginWaveInterval();
  void prepareWave();
  void startNextWave();
  void finish();
  void setLevelTarget() const;
  void showAlert(int wave) const;
  AfterFinishCallBack callback;
  AfterWaveFinishCallBack waveCallBack;
};

// For the level editor: adds a numbered spawn point with a path as a child of `owner`.
Ref<SceneObject> addMovePathPoint(SceneObject& owner);

}  // namespace game
