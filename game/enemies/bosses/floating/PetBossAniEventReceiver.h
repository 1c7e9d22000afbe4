#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PetBossAniEventReceiver final : public Component {  // what the floating boss's clips call, beside its Animator
 public:
  COMPONENT(PetBossAniEventReceiver, Component, shakeTime, shakeIntensity, ShakeCamera)
  float shakeTime = 0, shakeIntensity = 0;
  void ShakeCamera();  // what it has thrown lands
};

}  // namespace game
