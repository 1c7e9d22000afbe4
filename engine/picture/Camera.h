#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layer.h"
#include "engine/core/Math.h"

namespace engine {

class RenderTexture;
struct Lens;

// What a camera clears before it draws. `Sky` and `Colour` also clear the depth. If the scene has no sky, `Sky` works
// like `Colour`.
ENUM(ClearFlags, Sky, Colour, Depth, Nothing)

// Draws the scene as seen from its object, along the object's forward axis.
//
// Screen positions are in pixels from the lower left corner, and viewport positions are fractions from 0 to 1. In both,
// z is the distance in front of the camera.
class Camera final : public Component {
 public:
  COMPONENT(Camera, Component, fieldOfView, nearClip, farClip, isOrthographic, orthographicSize, depth, cullingMask,
            clearFlags, background, target, viewport, worldToScreen)
  static Ref<Camera> main();  // the enabled camera tagged "MainCamera"; null if there is none

  float fieldOfView = 60;  // vertical angle in degrees
  float nearClip = 0.3f, farClip = 1000;
  bool isOrthographic = false;
  float orthographicSize = 5;         // half the height of the visible area, in world units
  float depth = 0;                    // drawing order, lowest first; cameras with a `target` draw before all others
  uint32_t cullingMask = Layer::all;  // the visible layers, one bit each
  ClearFlags clearFlags = ClearFlags::Sky;
  Colour background{0.19f, 0.3f, 0.47f, 1};
  Ref<RenderTexture> target;  // null to draw on the screen
  Rect viewport{0, 0, 1, 1};  // the part of the screen or target to draw on, as fractions

  Vec3 worldToScreen(Vec3) const;
  Vec3 screenToWorld(Vec3) const;
  Vec3 worldToViewport(Vec3) const;
  Vec3 viewportToWorld(Vec3) const;
  Ray screenPointToRay(Vec3) const;
  Ray viewportPointToRay(Vec3) const;
  Rect pixelRect() const;
  float aspect() const;  // width divided by height

  Lens lens() const;

  void onEnable() override;
  void onDisable() override;
};

}  // namespace engine
