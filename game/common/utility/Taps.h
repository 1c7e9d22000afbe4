// What the player taps in the world, not on the screens above it.
#pragma once
#include "engine/physics/Physics.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
}

namespace game {

struct Taps {
  // The road is full of unseen gates, and one goes along with who shoots.
  static constexpr uint32_t seen = Layer::seenByRays & ~(1u << Layer::Trigger | 1u << Layer::AirWall);
  // None without a camera, or while a finger presses a button.
  static std::optional<RayHit> underPointer(Ref<Camera>, float reach, uint32_t layers = seen);
  static bool isTap();  // in this frame: also a further finger
};

}  // namespace game
