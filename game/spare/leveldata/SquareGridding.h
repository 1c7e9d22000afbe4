#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SquareGridding final : public Component {  // a level grid ahead of the object
 public:
  COMPONENT(SquareGridding, Component, row, column, size, showGizmos)
  int row = 0, column = 0;
  float size = 0;
  bool showGizmos = false;
  void onLateFrame() override;
};

}  // namespace game
