#pragma once
#include "engine/core/Component.h"

namespace engine {

class Material;

// Beside a camera: while it is live, each frame of that camera passes through the material, which receives it
// as "_MainTex". Without a material frames pass unchanged.
class FrameFilter final : public Component {
 public:
  COMPONENT(FrameFilter, Component, material)
  Ref<Material> material;
};

}  // namespace engine
