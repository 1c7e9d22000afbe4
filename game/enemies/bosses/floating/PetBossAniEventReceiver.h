#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Receives the calls from the floating boss's animation clips. This component must be on the same object as the
// Animator.
class PetBossAniEventReceiver final : public Component {
 public:
  COMPONENT(PetBossAniEventReceiver, Component, shakeTime, shakeIntensity, ShakeCamera)
  float shakeTime = 0, shakeIntensity = 0;
  void ShakeCamera();  // called when a thrown object lands
};

}  // namespace game
