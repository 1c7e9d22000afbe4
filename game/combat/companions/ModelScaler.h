// Changes the size of models over time. Each model has at most one change in progress.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class ModelScaleUtils final : public Component {  // resizes one model; a component of `ModelScaler::scalerObj`
 public:
  COMPONENT(ModelScaleUtils, Component, targetObj, targetSize, startScale, scaleCurve, startTime, originalScaleVec)
  void onFrame() override;
  void ScaleModel(Ref<SceneObject> model, Vec3 targetSize);  // starts from the current size

  Ref<SceneObject> targetObj;
  Vec3 targetSize{1, 1, 1}, originalScaleVec{1, 1, 1};
  bool startScale = false;                          // true while the size is changing
  Curve scaleCurve = Curve::easeInOut(0, 0, 1, 1);  // maps seconds since the start to the fraction completed
  double startTime = 0;
};

class ModelScaler {
 public:
  static ModelScaler& instance();
  // Starts changing the model's size, replacing any change in progress. The default curve takes one second. The change
  // ends when the model reaches the target size.
  void ScaleMode(Ref<SceneObject> model, Vec3 targetSize, const Curve* curve = nullptr);
  void ScaleComplete(Ref<SceneObject> model);  // ends the change; the model keeps its current size

 private:
  Ref<SceneObject> scalerObj;  // survives scene loads
  std::vector<Ref<ModelScaleUtils>> modelList;
};

}  // namespace game
