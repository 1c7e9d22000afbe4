#pragma once
#include <vector>

#include "engine/core/Curve.h"
#include "game/common/Common.h"

namespace engine {
class Tweening;
}

namespace game {

class ModelScaler {  // brings models to a new size
 public:
  static ModelScaler& instance();
  // The curve leads from seconds to the share of the way; without it the change takes a second. It takes the
  // place of one that is under way.
  void ScaleMode(Ref<SceneObject> model, Vec3 targetSize, const Curve* curve = nullptr);

 private:
  struct Scaling {
    Ref<SceneObject> model;
    Ref<Tweening> run;
  };
  std::vector<Scaling> running_;
};

}  // namespace game
