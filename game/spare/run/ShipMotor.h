#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class ShipMotor final : public Component {  // spins its object
 public:
  COMPONENT(ShipMotor, Component, Mode)
  Ref<SceneObject> Self;
  int Mode = 2;  // 1 about its forward axis, 2 about its up axis
  void onStart() override;
  void onFrame() override;
};

}  // namespace game
