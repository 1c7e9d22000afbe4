#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Moves its obstacle from the start instead of waiting until the obstacle is activated.
class MonsterAttackMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterAttackMoveComponent, ObstacleMoveComponent)

 protected:
  void Inited() override;
};

}  // namespace game
