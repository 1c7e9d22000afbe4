#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Stays on the road while whoever casts it, its parent, is in the air.
class DropShadow final : public Component {
 public:
  COMPONENT(DropShadow, Component, height)
  float height = 0.03f;  // over the road
  void onLateFrame() override;
};

}  // namespace game
