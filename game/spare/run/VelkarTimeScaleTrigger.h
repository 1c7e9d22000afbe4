#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Sets the time scale to `timeCurr` when an object enters the trigger. The effect lasts until the trigger is hidden or
// destroyed, or until another trigger of this kind is entered.
class VelkarTimeScaleTrigger final : public Component {
 public:
  COMPONENT(VelkarTimeScaleTrigger, Component, timeCurr, SetTime, GetTime)
  float timeCurr = 1;
  void onEnable() override;
  void onTriggerEnter(Ref<Collider>) override;
  void SetTime();
  void GetTime();  // only logs the time scale

 private:
  static inline Ref<VelkarTimeScaleTrigger> lastTrigger_;
};

}  // namespace game
