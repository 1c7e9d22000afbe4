// Monster waves, one after the other: a pause, the wave's monsters, and when the last of them has gone, the next.
//
//   waves->Init([](float delay) { … }, [](int wave) { return mayGoOn; });      // either may be none
//
// The registry of monsters counts who has gone; a monster that never leaves keeps its wave open.
#pragma once
#include "game/enemies/waves/MonsterGenerator.h"

namespace game {

using AfterFinishCallBack = std::function<void(float delay)>;
using AfterWaveFinishCallBack = std::function<bool(int wave)>;  // from 1; false: it is asked again in the next frame

class MonsterGeneratorManager final : public Component {
 public:
  COMPONENT(MonsterGeneratorManager, Component, generatorConfigs, monsterTarget, finishDelyTime, waveInterval, waveID,
            isEnable, waveTotalNum, loopTimes, intervalTime, isWaitInterval, AddMonsterTotalNum, GetMonsterTotalNum,
            isWaveFinish, hasFinished)
  void onCreate() override { loopTimes = 0; }
  void onEnable() override { isEnable = false; }
  void onFrame() override;

  void Init(AfterFinishCallBack, AfterWaveFinishCallBack);  // from the first wave
  void SetWaveCallBack(AfterWaveFinishCallBack f) { waveCallBack = std::move(f); }
  void AddMonsterTotalNum(int num);  // more to wait for in this wave
  int GetMonsterTotalNum() const;    // of all waves
  bool isWaveFinish() const;
  bool hasFinished() const { return !curConfig(); }  // the last wave is over
  const MonsterGneratorConfig* curConfig() const;    // none behind the last

  void OnHelpCGEnd();
  void OnHintEnd();

  // ---- Records, and the level editor ----
  void Serialize(DataRecords<MonsterGeneratorConfigInfoData>&) const;
  void DeSerialize(const DataRecords<MonsterGeneratorConfigInfoData>&);
  Ref<SceneObject> CreateMovePathPoint();

  std::vector<MonsterGneratorConfig> generatorConfigs;
  Ref<SceneObject> monsterTarget;  // none: the hero
  float finishDelyTime = 0;        // for who is told of the end
  int waveID = 0;                  // the present one, from 0
  bool isEnable = false;           // they run
  int waveTotalNum = 0;            // how many have to leave this wave
  int loopTimes = 0;
  float waveInterval = 3, intervalTime = 0;  // the pause before this wave: its length, and how long it has lasted
  bool isWaitInterval = false;

 private:
  void beginPause();
  void beginWave();
  void goOn();
  void finish();
  void setLevelTarget() const;
  void showAlert(int wave) const;
  AfterFinishCallBack callback;
  AfterWaveFinishCallBack waveCallBack;
};

// For the level editor: a new place for a path below `owner`, numbered on from the last one.
Ref<SceneObject> addMovePathPoint(SceneObject& owner);

}  // namespace game
