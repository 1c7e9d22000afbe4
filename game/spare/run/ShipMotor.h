#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Spins its object.
class ShipMotor final : public Component {
 public:
  COMPONENT(ShipMotor, Component, Mode)
  Ref<SceneObject> Self;
  int Mode = 2;  // 1: around the forward axis; 2: around the up axis
  void onStart() override;
  void onFrame() override;
};

}  // namespace game
