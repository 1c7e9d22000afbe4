#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// A shadow that stays on the road while its parent is in the air.
class DropShadow final : public Component {
 public:
  COMPONENT(DropShadow, Component, height)
  float height = 0.03f;  // distance above the road; prevents z-fighting
  void onLateFrame() override;
};

}  // namespace game
