#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Behaves like its base class, because the field `needActive`, which it changes, has no effect.
class MonsterAttackMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterAttackMoveComponent, ObstacleMoveComponent)

 protected:
  void Inited() override;
};

}  // namespace game
