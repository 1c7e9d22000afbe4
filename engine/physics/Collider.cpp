#include "engine/physics/Collider.h"

#include "engine/physics/Bodies.h"
#include "engine/physics/Contacts.h"

namespace engine {

REGISTER(Collider)
REGISTER(BoxCollider)
REGISTER(SphereCollider)
REGISTER(CapsuleCollider)
REGISTER(MeshCollider)

Collider::~Collider() {
  if (body_) Bodies::all().deleteBody(*this);
}
void Collider::onEnable() { Bodies::all().add(*this); }
void Collider::onDisable() {
  Bodies::all().remove(*this);
  Contacts::all().endInNextStep(*this);
}
void Collider::onDestroy() { Contacts::all().endNow(*this); }
void Collider::onFieldsChanged() { Bodies::all().update(*this); }

// Returns null if the collider is disabled or has no valid shape.
static const Body* syncedBody(const Collider& c) {
  Bodies::all().sync();
  const Body* b = Bodies::find(c);
  return b && b->isInWorld ? b : nullptr;
}
Bounds Collider::bounds() const {
  const Body* b = syncedBody(*this);
  return b ? b->bounds() : Bounds{object().position(), {}};
}
Vec3 Collider::closestPoint(Vec3 to) const {
  const Body* b = syncedBody(*this);
  return b ? closestPointOn(*b, to, INFINITY) : object().position();
}

}  // namespace engine
