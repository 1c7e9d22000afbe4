#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

// Of a monster's own path, and of the places beside the hero where flying ones stay.
class MonsterIdleMoveComponent final : public ObstacleMoveComponent {
 public:
  COMPONENT(MonsterIdleMoveComponent, ObstacleMoveComponent)
};

}  // namespace game
