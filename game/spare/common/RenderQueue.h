// Two components that set when a material is drawn.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
}

namespace game {

class VelkarRenderQueue final : public Component {  // once, on the material shared by all that use it
 public:
  COMPONENT(VelkarRenderQueue, Component, renderQueueBase, autoPlay, SetQueue, GetQueue)
  int renderQueueBase = 3000;
  bool autoPlay = true;
  void onStart() override;
  void SetQueue();
  void GetQueue();  // only logs it
  Ref<Material> GetMaterial();
};

class RenderQ : public Component {  // on the object's own material, whenever the value changes
 public:
  COMPONENT(RenderQ, Component, renderQueue, PrerenderQueue)
  int renderQueue = 3100, PrerenderQueue = 0;
  void onCreate() override;
  void onFrame() override;

 private:
  void apply();
};

}  // namespace game
