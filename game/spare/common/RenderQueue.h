// Components that set a material's position in the drawing order.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
}

namespace game {

// Sets the drawing order of this object's material. This affects all objects that use the material.
class VelkarRenderQueue final : public Component {
 public:
  COMPONENT(VelkarRenderQueue, Component, renderQueueBase, autoPlay, SetQueue, GetQueue)
  int renderQueueBase = 3000;
  bool autoPlay = true;
  void onStart() override;
  void SetQueue();
  void GetQueue();  // only logs the value
  Ref<Material> GetMaterial();
};

// Gives this object its own copy of the material, and updates the copy when `renderQueue` changes.
class RenderQ : public Component {
 public:
  COMPONENT(RenderQ, Component, renderQueue, PrerenderQueue)
  int renderQueue = 3100, PrerenderQueue = 0;
  void onCreate() override;
  void onFrame() override;

 private:
  void apply();
};

}  // namespace game
