/*
 * Records the original size of each particle system, then sets sizes from those records every
 * frame, so that rounding and repeated scaling never add up.
 */
#include "game/spare/effects/ParticleScaleAni.h"

#include <algorithm>

namespace game {

REGISTER(ParticleScaleAni)

void ParticleScaleAni::onEnable() {
  timer_ = 0;
  if (!parTrans) return;
  // A system is recorded only once, because on later activations its `startSize` already holds a
  // scaled value.
  for (auto& particles : parTrans->getAllInChildren<ParticleSystem>(true))
    if (std::ranges::find(originalSizes_, particles, &AuthoredValues::particles) == originalSizes_.end())
      originalSizes_.push_back({particles, particles->startSize});
}

void ParticleScaleAni::onFrame() {
  timer_ += Time::delta;
  // A duration of 0 also ends here, before the division.
  if (timer_ >= 2 * duration) return object().setActive(false);
  // With a duration of 2, `way` is 0.5 after one second and 1.5 after three, and both give the
  // size halfway.
  float way = timer_ / duration, size = lerp(startSize, endSize, way <= 1 ? way : 2 - way);
  for (auto& [particles, authored] : originalSizes_)
    if (particles) particles->startSize = {authored.low * size, authored.high * size};
}

}  // namespace game
