// Components for templates of handmade road pieces.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class RoadGenerator final : public Component {
 public:
  COMPONENT(RoadGenerator, Component, InitRoad)
  void InitRoad();  // collects the obstacle layouts and paths of the piece
};

class RoadCreater final : public Component {
 public:
  COMPONENT(RoadCreater, Component)
};

}  // namespace game
