#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Moves the obstacle from the start, without waiting until it is activated.
class MonsterAttackMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterAttackMoveComponent, ObstacleMoveComponent)

 protected:
  void Inited() override;
};

}  // namespace game
