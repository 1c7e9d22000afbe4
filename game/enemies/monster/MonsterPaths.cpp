#include "engine/core/Random.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/enemies/monster/MonsterMovePathController.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"

namespace game {

REGISTER(MonsterIdleMoveComponent)
REGISTER(MonsterMovePathController::PathConfig)
REGISTER(MonsterMovePathController)

void MonsterMovePathController::onCreate() {
  allweight = 0;
  for (auto& path : PathConfigList) allweight += path.weight;
}
Ref<MonsterMovePathConfig> MonsterMovePathController::GetMovePath() {
  float drawn = Random::range(0.f, allweight), sum = 0;
  for (auto& path : PathConfigList)
    if (drawn <= (sum += path.weight)) return path.mPathCfg;
  return nullptr;
}

}  // namespace game
