/*
 * Moves an object between two positions and blends its opacity by the same share. Starting a phase
 * sets the endpoints, and every frame turns the elapsed time into a share until it reaches 1. The
 * slide mode decides how the acceleration is obtained and used.
 */
#include "game/spare/ui/KVTextSlideIn.h"

#include "engine/interface/Box.h"

namespace game {

REGISTER(KVTextSlideIn)

void KVTextSlideIn::onCreate() {
  distance = (endPos - startPos).length();
  startTime = timeToStart;
  widget = get<Box>();
  if (timeCount <= 0) return;
  // Solves distance = speed * t + acceleration * t² / 2. A distance of 100, a start speed of 20
  // and 2 s give (100 - 40) * 2 / 4 = 30.
  if (mSlideMode == SLIDEMODE::DISTANCE)
    slideAcceleration = (distance - startSpeed * timeCount) * 2 / (timeCount * timeCount);
  if (mSlideMode == SLIDEMODE::TIME) slideAcceleration = (maxSpeed - startSpeed) / timeCount;
}
void KVTextSlideIn::reset() {
  startTime = timeToStart;
  deltaTime = 0;
  speed = startSpeed;
  mStatus = STATUS::Hide;
}
void KVTextSlideIn::onEnable() {
  if (resetOnEnable) reset();
  startOnEnable ? startIntro() : setEnabled(false);
}
void KVTextSlideIn::startIntro() { start(STATUS::Intro, startSpeed); }
void KVTextSlideIn::startOutro() { start(STATUS::Outro, -maxSpeed); }

void KVTextSlideIn::start(STATUS phase, float firstSpeed) {
  if (!isEnabled()) setEnabled(true);
  mStatus = phase;
  deltaTime = 0;
  oriPos = startPos, destPos = endPos;
  oriAlpha = startAlpha, destAlpha = endAlpha;
  // With the ends swapped, the share runs from 0 to 1 in both phases.
  if (phase == STATUS::Outro) std::swap(oriPos, destPos), std::swap(oriAlpha, destAlpha);
  speed = firstSpeed;
  place(0);
}
void KVTextSlideIn::place(float share) {
  object().setLocalPosition(lerp(oriPos, destPos, share));
  if (widget) widget->renderAlpha = lerp(oriAlpha, destAlpha, share);
}

float KVTextSlideIn::progress() {
  if (mSlideMode != SLIDEMODE::TIME) {
    float way = deltaTime * startSpeed + deltaTime * deltaTime * slideAcceleration * 0.5f;
    // A zero distance counts as finished, which also avoids dividing by it.
    return distance > 0 ? way / distance : 1;
  }
  if (timeCount <= 0) return 1;
  // The speed is multiplied by `slideAcceleration + 1` every 0.02 s, regardless of the frame rate.
  speed *= std::pow(std::max(0.f, slideAcceleration + 1), Time::delta / Time::step);
  return speed * deltaTime / timeCount;
}
void KVTextSlideIn::onFrame() {
  if (mStatus != STATUS::Intro && mStatus != STATUS::Outro) return;
  // Only onCreate and reset() arm this delay, so a phase started after it has run out moves at
  // once.
  if (startTime > 0) {
    startTime -= Time::delta;
    return;
  }
  deltaTime += Time::delta;
  // The outro's speed is negative, but the share must be positive.
  float share = std::fabs(progress());
  place(share);
  if (share < 1) return;
  mStatus = mStatus == STATUS::Intro ? STATUS::Show : STATUS::Hide;
  setEnabled(false);
}

}  // namespace game
