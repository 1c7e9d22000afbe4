#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
}

namespace game {

// Scrolls the texture of a material.
class VelkarUVAnim final : public Component {
 public:
  COMPONENT(VelkarUVAnim, Component, animMaterial, offsetSpeed, offsetMin, offsetMax, defOffset, currOffset)
  Ref<Material> animMaterial;  // by default the material of the renderer
  Vec2 offsetSpeed{1, 1}, offsetMin{-1, -1}, offsetMax{1, 1};
  Vec2 defOffset, currOffset;
  void onStart() override;
  void onFrame() override;
  void onDestroy() override;
  void SetMaterial(Ref<Material>);

 private:
  bool hasTexture() const;
  float GetOffset(float now, float speed, float min, float max) const;
};

}  // namespace game
