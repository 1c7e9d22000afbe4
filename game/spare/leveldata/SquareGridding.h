#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Draws a horizontal grid in the level editor. It extends from the object along the z axis of the world.
class SquareGridding final : public Component {
 public:
  COMPONENT(SquareGridding, Component, row, column, size, showGizmos)
  int row = 0, column = 0;
  float size = 0;
  bool showGizmos = false;
  void onLateFrame() override;
};

}  // namespace game
