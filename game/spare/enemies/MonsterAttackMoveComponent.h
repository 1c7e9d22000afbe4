#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Starts to move its obstacle immediately instead of waiting until the obstacle is activated.
class MonsterAttackMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterAttackMoveComponent, ObstacleMoveComponent)

 protected:
  void Inited() override;
};

}  // namespace game
