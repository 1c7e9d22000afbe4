// Finds colliders in the scene. The results include triggers. Objects that have just been moved are found at their new
// positions.
#pragma once
#include <optional>

#include "engine/core/Layer.h"
#include "engine/physics/Collider.h"

namespace engine {

struct RayHit {
  Ref<Collider> collider;
  Vec3 point, normal;
  float distance = 0;
  SceneObject& object() const { return collider->object(); }
};

class Physics {
 public:
  // Returns the nearest hit, if any.
  static std::optional<RayHit> ray(Vec3 from, Vec3 direction, float length, uint32_t layers = Layer::seenByRays);
  // Returns one hit for each collider that the ray hits, nearest first.
  static std::vector<RayHit> allRayHits(Vec3 from, Vec3 direction, float length, uint32_t layers = Layer::seenByRays);
  static std::vector<Ref<Collider>> overlapSphere(Vec3 centre, float radius, uint32_t layers = Layer::all);
  // Makes the colliders of two layers ignore each other, so that they have no contacts and don't block each other.
  static void ignore(int layerA, int layerB, bool ignored = true);
};

}  // namespace engine
