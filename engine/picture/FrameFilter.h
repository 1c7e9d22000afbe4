#pragma once
#include "engine/core/Component.h"

namespace engine {

class Material;

// Applies a full-screen effect to everything that the camera on the same object draws. The shader of `material`
// receives the camera's picture as "_MainTex". If `material` is null, there is no effect.
class FrameFilter final : public Component {
 public:
  COMPONENT(FrameFilter, Component, material)
  Ref<Material> material;
};

}  // namespace engine
