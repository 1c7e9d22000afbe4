#include "game/combat/companions/ModelScaler.h"

namespace game {

REGISTER(ModelScaleUtils)

ModelScaler& ModelScaler::instance() {
  static ModelScaler scaler;
  return scaler;
}

void ModelScaler::ScaleMode(Ref<SceneObject> model, Vec3 targetSize, const Curve* curve) {
  if (!model) return;
  ScaleComplete(model);
  if (!scalerObj) {
    scalerObj = SceneObject::create("ModelScaler");
    scalerObj->keepOnLoad();
  }
  auto change = scalerObj->add<ModelScaleUtils>();
  if (curve && !curve->keys.empty()) change->scaleCurve = *curve;
  modelList.push_back(change);
  change->ScaleModel(model, targetSize);
}

void ModelScaler::ScaleComplete(Ref<SceneObject> model) {
  std::erase_if(modelList, [&](auto& change) {
    bool shouldRemove = !change || !change->targetObj || change->targetObj == model;
    if (shouldRemove && change) {
      change->startScale = false;
      destroy(change, 0.1);
    }
    return shouldRemove;
  });
}

void ModelScaleUtils::ScaleModel(Ref<SceneObject> model, Vec3 size) {
  targetObj = model;
  targetSize = size;
  originalScaleVec = model->localScale();
  startTime = Time::now;
  startScale = true;
}

void ModelScaleUtils::onFrame() {
  if (!startScale || !targetObj) return;
  float way = scaleCurve.at(float(Time::now - startTime));
  targetObj->setLocalScale(lerpUnclamped(originalScaleVec, targetSize, way));
  if (targetObj->localScale() == targetSize) ModelScaler::instance().ScaleComplete(targetObj);
}

}  // namespace game
