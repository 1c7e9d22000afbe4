#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Behaves like its base class, because nothing reads the field `needActive` that it changes.
class MonsterAttackMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterAttackMoveComponent, ObstacleMoveComponent)

 protected:
  void Inited() override;
};

}  // namespace game
