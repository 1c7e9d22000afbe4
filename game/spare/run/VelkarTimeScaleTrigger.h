#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Whatever enters it changes the speed of time, until the next one.
class VelkarTimeScaleTrigger final : public Component {
 public:
  COMPONENT(VelkarTimeScaleTrigger, Component, timeCurr, SetTime, GetTime)
  float timeCurr = 1;
  void onEnable() override;
  void onTriggerEnter(Ref<Collider>) override;
  void SetTime();
  void GetTime();  // only logs it

 private:
  static inline Ref<VelkarTimeScaleTrigger> latest_;
};

}  // namespace game
