// For road piece templates that are made by hand.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class RoadGenerator final : public Component {
 public:
  COMPONENT(RoadGenerator, Component, InitRoad)
  void InitRoad();  // collects its obstacle layouts and its paths
};

class RoadCreater final : public Component {  // marks a template
 public:
  COMPONENT(RoadCreater, Component)
};

}  // namespace game
