/*
 * Rescales particle systems when the scale of the followed object changes. `onCreate` records the
 * original sizes and lifetimes, and `onFrame` multiplies these records instead of the current
 * values, so that repeated changes don't build up.
 */
#include "game/effects/ParticleSizes.h"

#include "game/enemies/monster/MonsterControl.h"

namespace game {

REGISTER(ParticleFixScale)

static Between operator*(Between b, float by) { return {b.low * by, b.high * by}; }

void ParticleFixScale::onCreate() {
  // `lastScale` starts at the original scale, so a source that already has this scale causes no
  // restart.
  oriScale = lastScale = {oriScaleValue, oriScaleValue, oriScaleValue};
  for (auto& particles : object().getAllInChildren<ParticleSystem>())
    pSList.push_back({particles, particles->startSize, particles->startLifetime});
}

Ref<SceneObject> ParticleFixScale::findScaleSource() const {
  auto root = object().root();
  auto monster = root->get<MonsterControl>();
  return monster && monster->monsterTrans ? monster->monsterTrans : root;
}

void ParticleFixScale::onFrame() {
  if (oriScale.x == 0) return;
  if (!FollowScale) FollowScale = findScaleSource();
  Vec3 scale = FollowScale->scale();
  if (scale == lastScale) return;
  lastScale = scale;
  // Only the x axis counts: an original scale of 2 and a current one of 3 give 1.5, so a size of 4
  // becomes 6.
  float rate = scale.x / oriScale.x;
  for (auto& [particles, size, lifetime] : pSList) {
    if (!particles) continue;
    particles->startSize = size * rate;
    if (!DontFixstartTime) particles->startLifetime = lifetime * rate;
  }
  object().setActive(false);  // restarts the particles
  object().setActive(true);
}

}  // namespace game
