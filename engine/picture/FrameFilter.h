#pragma once
#include "engine/core/Component.h"

namespace engine {

class Material;

// Applies a post-processing effect, such as a blur, to the picture once the camera on the same object has finished
// drawing. The shader of `material` receives this picture as "_MainTex". If `material` is null, there is no effect.
class FrameFilter final : public Component {
 public:
  COMPONENT(FrameFilter, Component, material)
  Ref<Material> material;
};

}  // namespace engine
