#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Moves a monster along its own path. It is also used for the positions beside the hero where flying monsters hover.
class MonsterIdleMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterIdleMoveComponent, ObstacleMoveComponent)
};

}  // namespace game
