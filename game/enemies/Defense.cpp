#include "game/enemies/Defense.h"

#include "game/common/log/VelkarLog.h"
#include "game/common/utility/VelkarInstance.h"

namespace game {

REGISTER(DefenseMissile)
REGISTER(DefenseTowerCtrl)
REGISTER(MonsterGeneratorManager)
REGISTER(DefenseTrigger)
REGISTER(DefenseProtectObj)
REGISTER(DefenseLevelConfig)
REGISTER(DefenseLevelConfigManager)

void DefenseTowerCtrl::Init() {
  health = Health;
  isActive = true;
}

void MonsterGeneratorManager::Init(AfterFinishCallBack, AfterWaveFinishCallBack) {}
void MonsterGeneratorManager::Serialize(DataRecords<MonsterGeneratorConfigInfoData>& waves) const {
  if (!waves_.empty()) waves = waves_;
}
void MonsterGeneratorManager::DeSerialize(const DataRecords<MonsterGeneratorConfigInfoData>& waves) { waves_ = waves; }
void MonsterGeneratorManager::AddMonsterTotalNum(int num) {
  monsterTotalNum += num;
  VelkarLog::Error(monsterTotalNum);
}

void DefenseProtectObj::onCreate() { instance = this; }

Ref<DefenseLevelConfigManager> DefenseLevelConfigManager::Instance() {
  return sceneInstance<DefenseLevelConfigManager>();
}

}  // namespace game
