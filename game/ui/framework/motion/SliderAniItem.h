#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Slider;
}

namespace game {

// Two bars that show a value and, behind it, the value after the next upgrade. `SetValue` can move them smoothly,
// first `nowSlider` and then `nextSlider`.
class SliderAniItem final : public Component {
 public:
  COMPONENT(SliderAniItem, Component, nowSlider, nextSlider, aniSpeed, SetValue)
  Ref<Slider> nowSlider, nextSlider;
  int aniSpeed = 3;

  void SetValue(float now, float next, bool isAni);
  void onFrame() override;

 private:
  bool ease(Ref<Slider>, float target) const;  // moves the bar; returns false when it has reached its target
  float nowTarget = 0, nextTarget = 0;
  bool hasNowPlay = true, hasNextPlay = true;  // whether the bars have reached their targets
};

}  // namespace game
