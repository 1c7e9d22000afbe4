// Finds the object in the 3D world that the player taps.
#pragma once
#include "engine/physics/Physics.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
}

namespace game {

struct Taps {
  // Layers that can be tapped. Excludes the triggers along the road and the wall that moves with the hero, because both
  // are invisible.
  static constexpr uint32_t tappableLayers = Layer::seenByRays & ~(1u << Layer::Trigger | 1u << Layer::AirWall);
  // Returns the nearest object under the finger or mouse. Returns std::nullopt if there is no such object, if the
  // camera is null, or if a user interface control is pressed instead.
  static std::optional<RayHit> hitUnderPointer(Ref<Camera>, float reach, uint32_t layers = tappableLayers);
  // Returns true in the frame when a touch begins, and in every frame while several fingers touch the screen.
  static bool wasTapped();
};

}  // namespace game
