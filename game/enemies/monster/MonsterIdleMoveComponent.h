#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Moves a monster along its own path. The positions beside the hero where flying monsters hover can also have this
// component.
class MonsterIdleMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterIdleMoveComponent, ObstacleMoveComponent)
};

}  // namespace game
