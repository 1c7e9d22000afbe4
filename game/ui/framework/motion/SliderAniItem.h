#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Slider;
}

namespace game {

// A value's bar, and behind it that of the next level. They ease to new values one after the other.
class SliderAniItem final : public Component {
 public:
  COMPONENT(SliderAniItem, Component, nowSlider, nextSlider, aniSpeed, SetValue)
  Ref<Slider> nowSlider, nextSlider;
  int aniSpeed = 3;

  void SetValue(float now, float next, bool isAni);
  void onFrame() override;

 private:
  bool ease(Ref<Slider>, float target) const;  // false once it is there
  float nowTarget = 0, nextTarget = 0;
  bool hasNowPlay = true, hasNextPlay = true;  // arrived
};

}  // namespace game
