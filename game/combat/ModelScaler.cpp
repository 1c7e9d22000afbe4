#include "game/combat/ModelScaler.h"

namespace game {

ModelScaler& ModelScaler::instance() {
  static ModelScaler scaler;
  return scaler;
}

void ModelScaler::ScaleMode(Ref<SceneObject> model, Vec3 targetSize, const Curve*) {
  if (model) model->setLocalScale(targetSize);
}

}  // namespace game
