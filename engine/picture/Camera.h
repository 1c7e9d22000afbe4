#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layer.h"
#include "engine/core/Math.h"

namespace engine {

class RenderTexture;
struct Lens;

// What a camera wipes before it draws; without a sky, Sky is as Colour.
ENUM(ClearFlags, Sky, Colour, Depth, Nothing)

// Screen places are pixels from the lower left corner, their z the distance in front of the camera. Places in
// the viewport run from 0 to 1.
class Camera final : public Component {
 public:
  COMPONENT(Camera, Component, fieldOfView, nearClip, farClip, isOrthographic, orthographicSize, depth, cullingMask,
            clearFlags, background, target, viewport, worldToScreen)
  static Ref<Camera> main();  // the first live one tagged "MainCamera"

  float fieldOfView = 60;  // degrees from bottom to top
  float nearClip = 0.3f, farClip = 1000;
  bool isOrthographic = false;
  float orthographicSize = 5;         // half the height seen
  float depth = 0;                    // cameras draw in this order
  uint32_t cullingMask = Layer::all;  // the layers it sees, a bit each
  ClearFlags clearFlags = ClearFlags::Sky;
  Colour background{0.19f, 0.3f, 0.47f, 1};
  Ref<RenderTexture> target;  // none: the screen
  Rect viewport{0, 0, 1, 1};  // the part of the screen or target it fills

  Vec3 worldToScreen(Vec3) const;
  Vec3 screenToWorld(Vec3) const;
  Vec3 worldToViewport(Vec3) const;
  Vec3 viewportToWorld(Vec3) const;
  Ray screenPointToRay(Vec3) const;
  Ray viewportPointToRay(Vec3) const;
  Rect pixelRect() const;
  float aspect() const;  // width by height

  Lens lens() const;

  void onEnable() override;
  void onDisable() override;
};

}  // namespace engine
