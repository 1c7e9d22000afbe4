#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Behaves exactly like its base class: it only changes the field `needActive`, which has no effect.
class MonsterAttackMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterAttackMoveComponent, ObstacleMoveComponent)

 protected:
  void Inited() override;
};

}  // namespace game
