#pragma once
#include "engine/core/Curve.h"
#include "game/common/Common.h"

namespace game {

class ModelScaler {  // brings models to a new size
 public:
  static ModelScaler& instance();
  // The curve leads from seconds to progress; none: the usual one.
  void ScaleMode(Ref<SceneObject> model, Vec3 targetSize, const Curve* curve = nullptr);
};

}  // namespace game
