#pragma once
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

namespace game {

// Creates the movement attribute for an obstacle. Returns null for all types except 1 to 4.
class MoveAttributeFactory {
 public:
  static MoveAttributeFactory& Instance();
  std::shared_ptr<BaseObstacleMoveAttribute> GetInstance(ObstacleMoveType) const;
};

}  // namespace game
