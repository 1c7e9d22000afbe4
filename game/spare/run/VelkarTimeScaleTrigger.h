#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Sets the speed of time to `timeCurr` when an object enters it. The speed returns to normal when the trigger is hidden
// or destroyed. If another trigger of this kind is entered before that, its speed replaces this one's.
class VelkarTimeScaleTrigger final : public Component {
 public:
  COMPONENT(VelkarTimeScaleTrigger, Component, timeCurr, SetTime, GetTime)
  float timeCurr = 1;
  void onEnable() override;
  void onTriggerEnter(Ref<Collider>) override;
  void SetTime();
  void GetTime();  // only logs the speed

 private:
  static inline Ref<VelkarTimeScaleTrigger> latest_;
};

}  // namespace game
