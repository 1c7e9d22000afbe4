#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Rotates its object continuously.
class VelkarMonoRotation final : public Component {
 public:
  COMPONENT(VelkarMonoRotation, Component, rotSpeed, rotCurr)
  Vec3 rotSpeed;  // degrees per second
  Vec3 rotCurr;
  void onCreate() override;
  void onFrame() override;
  void Rest(Vec3 angles);
  void Rest(Quat rotation);
};

}  // namespace game
