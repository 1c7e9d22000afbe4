#pragma once
#include "engine/core/Component.h"
#include "engine/core/Mesh.h"

namespace engine {

struct Body;

// The base class of all colliders. A collider follows its object immediately. If code changes a field, the change takes
// effect by the next frame. Call `onFieldsChanged` to apply it immediately.
class Collider : public Component {
 public:
  COMPONENT(Collider, Component, isTrigger)
  bool isTrigger = false;  // reports contacts (see Contacts.h) and doesn't block a CapsuleMover
  Bounds bounds() const;   // in world coordinates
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
  int direction = 1;  // the axis: 0 for x, 1 for y, 2 for z
};
class MeshCollider final : public Collider {
 public:
  COMPONENT(MeshCollider, Collider, mesh)
  Ref<Mesh> mesh;  // may be replaced or modified at any time; after modifying it, call `Mesh::changed`
};

}  // namespace engine
