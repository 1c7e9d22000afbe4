/*
 * Clears `needActive` on the two movement attributes when `Inited` runs; either attribute may be
 * missing.
 */
#include "game/spare/enemies/MonsterAttackMoveComponent.h"

#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"

namespace game {

REGISTER(MonsterAttackMoveComponent)

void MonsterAttackMoveComponent::Inited() {
  if (moveObstacleAttribute) moveObstacleAttribute->needActive = false;
  if (splineObstacleAttribute) splineObstacleAttribute->needActive = false;
}

}  // namespace game
