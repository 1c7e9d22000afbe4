/*
 * Moves one bar per frame, the second only after the first has arrived.
 */
#include "game/ui/framework/motion/SliderAniItem.h"

#include "engine/interface/Slider.h"

namespace game {

REGISTER(SliderAniItem)

void SliderAniItem::SetValue(float now, float next, bool isAni) {
  nowTarget = now, nextTarget = next;
  // Without an animation, both bars count as finished, so onFrame leaves them alone.
  hasNowPlay = hasNextPlay = !isAni;
  if (isAni) return;
  nowSlider->value = now;
  nextSlider->value = next;
}
bool SliderAniItem::ease(Ref<Slider> slider, float target) const {
  if (std::fabs(target - slider->value) <= 0.01f) return false;
  // Covers a share of the remaining distance, for example 3 * 0.02 = 6%, so arrival needs the
  // tolerance above.
  slider->value = lerp(slider->value, target, Time::delta * float(aniSpeed));
  return true;
}
void SliderAniItem::onFrame() {
  if (!hasNowPlay)
    hasNowPlay = !ease(nowSlider, nowTarget);
  else if (!hasNextPlay)
    hasNextPlay = !ease(nextSlider, nextTarget);
}

}  // namespace game
