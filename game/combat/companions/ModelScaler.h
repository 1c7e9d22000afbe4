// Brings models to a new size along a curve, one change a model at a time.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class ModelScaleUtils final : public Component {  // one change; stands on the scaler's object
 public:
  COMPONENT(ModelScaleUtils, Component, targetObj, targetSize, startScale, scaleCurve, startTime, originalScaleVec)
  void onFrame() override;
  void ScaleModel(Ref<SceneObject> model, Vec3 targetSize);  // from its present size on

  Ref<SceneObject> targetObj;
  Vec3 targetSize{1, 1, 1}, originalScaleVec{1, 1, 1};
  bool startScale = false;                          // under way
  Curve scaleCurve = Curve::easeInOut(0, 0, 1, 1);  // from seconds to the share of the way
  double startTime = 0;
};

class ModelScaler {
 public:
  static ModelScaler& instance();
  // Takes the place of a change that is under way. Without a curve it lasts a second; one that never reaches 1 holds
  // the model at its last value.
  void ScaleMode(Ref<SceneObject> model, Vec3 targetSize, const Curve* curve = nullptr);
  void ScaleComplete(Ref<SceneObject> model);

 private:
  Ref<SceneObject> scalerObj;  // survives scene loads
  std::vector<Ref<ModelScaleUtils>> modelList;
};

}  // namespace game
