#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Changes the speed of time when an object enters it. The speed stays until the next trigger of this kind is entered.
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
