// The defence mode: the hero stands and holds off waves, together with a tower or an ally.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/records/ObstacleTriggerInfoData.h"

namespace game {

class DefenseMissile final : public Component {
 public:
  COMPONENT(DefenseMissile, Component, height)
  float height = 0;  // it starts this far above the ground aimed at
};

class DefenseTowerCtrl final : public Component {
 public:
  COMPONENT(DefenseTowerCtrl, Component, Health, health, isActive, Init)
  float Health = 5, health = 0;  // full, and now
  bool isActive = false;
  void Init();
};

using AfterFinishCallBack = std::function<void(float delay)>;
using AfterWaveFinishCallBack = std::function<bool(int wave)>;  // from 1; false: it is asked again in the next frame

class MonsterGeneratorManager final : public Component {  // a sequence of monster waves
 public:
  COMPONENT(MonsterGeneratorManager, Component, finishDelyTime, AddMonsterTotalNum)
  void Init(AfterFinishCallBack, AfterWaveFinishCallBack);  // either may be none
  void AddMonsterTotalNum(int num);
  void Serialize(DataRecords<MonsterGeneratorConfigInfoData>&) const;
  void DeSerialize(const DataRecords<MonsterGeneratorConfigInfoData>&);
  float finishDelyTime = 0;  // handed to the finish callback

 private:
  int monsterTotalNum = 0;
  DataRecords<MonsterGeneratorConfigInfoData> waves_;
};

class DefenseTrigger final : public Component {
 public:
  COMPONENT(DefenseTrigger, Component, InitDefense)
  void InitDefense() {}
};

class DefenseProtectObj final : public Component {  // the ally to protect; none outside defence levels
 public:
  COMPONENT(DefenseProtectObj, Component, curPlayerIndex, ShowHintArrow, OnResurrect)
  static inline Ref<DefenseProtectObj> instance;
  int curPlayerIndex = 0;
  void onCreate() override;
  void ShowHintArrow(bool /*isShow*/) {}
  void OnResurrect() {}
};

struct DefenseLevelConfig {
  RECORD(DefenseLevelConfig, id, skyboxMatID, startSceneID)
  int id = 0;  // of the template "Scenes/Level_" + id
  int skyboxMatID = 1, startSceneID = 1;
};

class DefenseLevelConfigManager final : public Component {
 public:
  COMPONENT(DefenseLevelConfigManager, Component, levelConfigs, levelConfig)
  std::vector<DefenseLevelConfig> levelConfigs;
  DefenseLevelConfig levelConfig;  // the current one
  static Ref<DefenseLevelConfigManager> Instance();
};

}  // namespace game
