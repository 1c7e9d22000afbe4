#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Moves a monster along its own path.
class MonsterIdleMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterIdleMoveComponent, ObstacleMoveComponent)
};

}  // namespace game
