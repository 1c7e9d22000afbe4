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

void MonsterGeneratorManager::Init(CallBack_Void, CallBack_Void) {}
void MonsterGeneratorManager::AddMonsterTotalNum(int num) {
  monsterTotalNum += num;
  VelkarLog::Error(monsterTotalNum);
}

void DefenseProtectObj::onCreate() { instance = this; }

Ref<DefenseLevelConfigManager> DefenseLevelConfigManager::Instance() {
  return sceneInstance<DefenseLevelConfigManager>();
}

}  // namespace game
