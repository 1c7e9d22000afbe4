// On a walkable surface of a decoration: who stands there is on this path of the road piece.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BuildPathSelect final : public Component {
 public:
  COMPONENT(BuildPathSelect, Component, pathId)
  int pathId = 0;  // 0: the one that the piece is set to
};

}  // namespace game
