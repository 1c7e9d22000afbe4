#pragma once
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

namespace game {

// A new attribute of one of the kinds 1 to 4; none for the others.
class MoveAttributeFactory {
 public:
  static MoveAttributeFactory& Instance();
  std::shared_ptr<BaseObstacleMoveAttribute> GetInstance(ObstacleMoveType) const;
};

}  // namespace game
