/*
 * Runs scale tweens on models and remembers them in running_, so that a new one can end an
 * unfinished one of the same model.
 */
#include "game/combat/ModelScaler.h"

#include "engine/motion/Tween.h"

namespace game {

ModelScaler& ModelScaler::instance() {
  static ModelScaler scaler;
  return scaler;
}

void ModelScaler::ScaleMode(Ref<SceneObject> model, Vec3 targetSize, const Curve* curve) {
  if (!model) return;
  std::erase_if(running_, [&](auto& scaling) {
    if (scaling.run && scaling.model == model) scaling.run->kill();
    return !scaling.run;
  });
  auto way = curve && curve->duration() > 0 ? *curve : Curve::easeInOut(0, 0, 1, 1);
  float length = way.duration();
  for (auto& key : way.keys) {  // a tween's curve goes from 0 to 1
    // Tangents are slopes, so squeezing the time steepens them: over 2 seconds, a slope of 0.5
    // becomes 1.
    key.time /= length;
    key.inTangent *= length;
    key.outTangent *= length;
  }
  running_.push_back({model, tween::scale(model, targetSize, length)->setEase(way)});
}

}  // namespace game
