/*
 * Changes the opacity of a Box at an accelerating speed. Starting a phase sets the bounds and the
 * speed, and each update then moves the alpha until it hits a bound. The flicker class hooks into
 * the end of a phase to start the opposite one.
 */
#include "game/spare/ui/FadeAnimations.h"

#include "engine/interface/Box.h"

namespace game {

REGISTER(KVAlphaAnima)
REGISTER(KVFlickerAnima)

void KVAlphaAnima::setAlpha(float alpha) {
  mCurAlpha = alpha;
  if (!widget && target) widget = target->get<Box>();
  if (widget) widget->renderAlpha = alpha;
}
void KVAlphaAnima::reset() {
  KVAnimation::reset();
  setAlpha(startAlpha);
}
void KVAlphaAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  // The outro reverses the speed that the intro reached: 1 with `accelerate` 2 is 2 after 0.5 s,
  // so the outro begins at -2.
  speed = isIntro() ? startSpeed : -speed;
  std::tie(minAlpha, maxAlpha) = std::minmax({startAlpha, endAlpha});
  setAlpha(isIntro() ? startAlpha : endAlpha);
}
void KVAlphaAnima::onUpdate(float deltaTime) {
  speed += accelerate * deltaTime;
  float alpha = (widget ? widget->renderAlpha : mCurAlpha) + deltaTime * speed;
  setAlpha(clamp(alpha, minAlpha, maxAlpha));
  if (alpha > minAlpha && alpha < maxAlpha) return;
  if (!revert) return stop();
  isIntro() ? startOutro() : startIntro(false);
}

void KVFlickerAnima::onAnimationEnd() {
  bool isShown = mStatus == AnimaStatus::SHOW;
  bool isCycleFinished = isShown != startAtIntro;
  // Only whole cycles count. With `times` 3 and an outro first, the third SHOW ends the
  // flickering.
  if (isCycleFinished && ++curTimes >= times)
    curTimes = 0;
  else
    isShown ? startOutro() : startIntro(false);
}

}  // namespace game
