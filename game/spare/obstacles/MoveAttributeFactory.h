#pragma once
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

namespace game {

// Creates the movement attribute for an obstacle. Supports only the types 1 to 4; for the others, the result is null.
class MoveAttributeFactory {
 public:
  static MoveAttributeFactory& Instance();
  std::shared_ptr<BaseObstacleMoveAttribute> GetInstance(ObstacleMoveType) const;
};

}  // namespace game
