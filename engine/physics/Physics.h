// Questions about the colliders of the scene. They see trigger volumes, and poses changed in the same frame.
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
  static std::optional<RayHit> ray(Vec3 from, Vec3 direction, float length, uint32_t layers = Layer::seenByRays);
  // Nearest first.
  static std::vector<RayHit> rayAll(Vec3 from, Vec3 direction, float length, uint32_t layers = Layer::seenByRays);
  static std::vector<Ref<Collider>> overlapSphere(Vec3 centre, float radius, uint32_t layers = Layer::all);
  static void ignore(int layerA, int layerB, bool ignored = true);  // contacts between these layers
};

}  // namespace engine
