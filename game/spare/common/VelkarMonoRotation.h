#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class VelkarMonoRotation final : public Component {  // turns its object all the time
 public:
  COMPONENT(VelkarMonoRotation, Component, rotSpeed, rotCurr)
  Vec3 rotSpeed;  // degrees a second
  Vec3 rotCurr;
  void onCreate() override;
  void onFrame() override;
  void Rest(Vec3 angles);
  void Rest(Quat rotation);
};

}  // namespace game
