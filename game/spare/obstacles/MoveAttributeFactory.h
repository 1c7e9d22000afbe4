#pragma once
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

namespace game {

// Creates the object that moves an obstacle. Returns null if the movement type isn't supported.
class MoveAttributeFactory {
 public:
  static MoveAttributeFactory& Instance();
  std::shared_ptr<BaseObstacleMoveAttribute> GetInstance(ObstacleMoveType) const;
};

}  // namespace game
