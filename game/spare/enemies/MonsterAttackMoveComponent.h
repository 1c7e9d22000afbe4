#pragma once
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

class MonsterAttackMoveComponent final : public ObstacleMoveComponent {  // waits for nobody
 public:
  COMPONENT(MonsterAttackMoveComponent, ObstacleMoveComponent)

 protected:
  void Inited() override;
};

}  // namespace game
