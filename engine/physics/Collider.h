#pragma once
#include "engine/core/Component.h"
#include "engine/core/Mesh.h"

namespace engine {

struct Body;

// Follows its object's pose within the same frame. Fields written in code are taken over by the next frame at
// the latest; `onFieldsChanged` does it at once.
class Collider : public Component {
 public:
  COMPONENT(Collider, Component, isTrigger)
  bool isTrigger = false;  // told of contacts with what moves, no obstacle to movers
  Bounds bounds() const;   // in the world
  Vec3 closestPoint(Vec3 to) const;
  ~Collider() override;
  void onEnable() override;
  void onDisable() override;
  void onDestroy() override;
  void onFieldsChanged() override;

 private:
  friend class Bodies;
  Body* body_ = nullptr;
};

class BoxCollider final : public Collider {
 public:
  COMPONENT(BoxCollider, Collider, center, size)
  Vec3 center, size{1, 1, 1};
};
class SphereCollider final : public Collider {
 public:
  COMPONENT(SphereCollider, Collider, center, radius)
  Vec3 center;
  float radius = 0.5f;
};
class CapsuleCollider final : public Collider {
 public:
  COMPONENT(CapsuleCollider, Collider, center, radius, height, direction)
  Vec3 center;
  float radius = 0.5f, height = 2;
  int direction = 1;  // the axis: 0 x, 1 y, 2 z
};
class MeshCollider final : public Collider {
 public:
  COMPONENT(MeshCollider, Collider, mesh)
  Ref<Mesh> mesh;  // a new one, or one that `changed`, is taken over
};

}  // namespace engine
