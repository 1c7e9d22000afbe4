// Marks a surface of a decoration that runners can walk on. Runners on this surface use the given path of the road
// piece.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BuildPathSelect final : public Component {
 public:
  COMPONENT(BuildPathSelect, Component, pathId)
  int pathId = 0;  // number of the path; for the hero, 0 means the path `Ground::roadID`
};

}  // namespace game
