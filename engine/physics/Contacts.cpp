#include "engine/physics/Contacts.h"

#include <btBulletCollisionCommon.h>

#include <algorithm>

#include "engine/core/World.h"
#include "engine/physics/Bodies.h"

namespace engine {

Contacts& Contacts::all() {
  static Contacts& all = *new Contacts;
  return all;
}
[[maybe_unused]] static const bool isRegistered = [] {
  // Stores the starting positions of newly enabled colliders several times per frame, because they may already move in
  // the next stage of the frame.
  constexpr int last = 1 << 20;
  world.addStageCallback(World::Begin, [] { Bodies::all().storeStartPositions(); }, last);
  world.addStageCallback(World::FixedStep, [] { Contacts::all().step(), Bodies::all().storeStartPositions(); });
  world.addStageCallback(World::Animate,
                         [] { Contacts::all().addTime(Time::delta), Bodies::all().storeStartPositions(); });
  return true;
}();
uint64_t Contacts::Pair::key() const { return uint64_t(a->id) << 32 | b->id; }

// ---- Testing two bodies --------------------------------------------------------------------------
static bool touch(const Body& a, const Body& b) {
  struct Any final : btCollisionWorld::ContactResultCallback {
    btScalar addSingleResult(btManifoldPoint& p, const btCollisionObjectWrapper*, int, int,
                             const btCollisionObjectWrapper*, int, int) override {
      is |= p.getDistance() <= 0;
      return 0;
    }
    bool is = false;
  } any;
  if (!a.bounds().intersects(b.bounds())) return false;
  Bodies::all().world().contactPairTest(a.object.get(), b.object.get(), any);
  return any.is;
}
static Bounds sweptBounds(const Body& b, Vec3 way) {
  Bounds all = b.bounds();
  all.include(Bounds{all.centre - way, all.extents});
  return all;
}
// Returns true if the bodies have touched since the last fixed step. `way` is the movement of `a` relative to `b`.
// Always returns false for two meshes.
static bool hasTouchedOnPath(const Body& a, const Body& b, Vec3 way) {
  if (a.kind == Body::Mesh) return b.kind != Body::Mesh && hasTouchedOnPath(b, a, -way);
  struct Any final : btCollisionWorld::ConvexResultCallback {
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult&, bool) override {
      return is = true, m_closestHitFraction = 0;
    }
    bool is = false;
  } any;
  if (!sweptBounds(a, way).intersects(b.bounds())) return false;
  btTransform to = a.object->getWorldTransform(), from = to;
  from.setOrigin(to.getOrigin() - toBullet(way));
  btCollisionWorld::objectQuerySingle(static_cast<btConvexShape*>(a.shape.get()), from, to, b.object.get(),
                                      b.shape.get(), b.object->getWorldTransform(), any, 0);
  return any.is;
}

// ---- Finding pairs that may touch ----------------------------------------------------------------
// Returns the greatest distance that counts as movement between two fixed steps. A body that has moved farther is
// treated as teleported, without touching anything on the way.
float Contacts::maxMovement() const {
  constexpr float fastest = 200;
  return fastest * (timeSinceStep_ + Time::step);
}
bool Contacts::isWithinMaxMovement(Vec3 step) const { return step.lengthSquared() <= maxMovement() * maxMovement(); }
static Vec3 movementSinceStep(const Body& b) { return b.isNew ? Vec3{} : b.centre - b.lastCentre; }

void Contacts::addPair(Body& a, Body& b) {
  if (&a == &b || !(a.colliderFields.isTrigger || b.colliderFields.isTrigger) ||
      !Bodies::canCollide(*a.collider, *b.collider))
    return;
  pairs_.push_back(a.id < b.id ? Pair{&a, &b} : Pair{&b, &a});
}
void Contacts::findPairsWith(Body& body, const Bounds& way) {
  struct Walk final : btBroadphaseAabbCallback {
    Walk(Contacts& c, Body& b, const Bounds& w) : contacts(c), body(b), way(w) {}
    bool process(const btBroadphaseProxy* proxy) override {
      Body& other = bodyOf(static_cast<btCollisionObject*>(proxy->m_clientObject));
      if (way.intersects(other.bounds())) contacts.addPair(body, other);
      return true;
    }
    Contacts& contacts;
    Body& body;
    const Bounds& way;
  } walk(*this, body, way);
  Bodies::all().world().getBroadphase()->aabbTest(toBullet(way.min()), toBullet(way.max()), walk);
}
// Finds pairs of fast bodies that may have passed each other between two fixed steps.
void Contacts::findFastPairs() {
  if (fastBodies_.size() < 2) return;
  Bounds all = fastBodies_[0].way;
  for (auto& f : fastBodies_) all.include(f.way);
  Vec3 e = all.extents;  // the bodies are sorted along the axis on which they are spread out the most
  float Vec3::* axis = e.x > e.y && e.x > e.z ? &Vec3::x : e.y > e.z ? &Vec3::y : &Vec3::z;
  auto low = [axis](const Fast& f) { return f.way.centre.*axis - f.way.extents.*axis; };
  auto high = [axis](const Fast& f) { return f.way.centre.*axis + f.way.extents.*axis; };
  std::sort(fastBodies_.begin(), fastBodies_.end(), [&](auto& a, auto& b) { return low(a) < low(b); });
  for (size_t i = 0; i < fastBodies_.size(); ++i)
    for (size_t k = i + 1; k < fastBodies_.size() && low(fastBodies_[k]) <= high(fastBodies_[i]); ++k)
      if (fastBodies_[i].way.intersects(fastBodies_[k].way)) addPair(*fastBodies_[i].body, *fastBodies_[k].body);
}
Vec3 Contacts::updateMovement(Body& b) const {
  constexpr float rounding = 0.01f;  // tolerance for rounding errors when the object's parent changes
  Vec3 step = movementSinceStep(b);
  if (b.isNew || !isWithinMaxMovement(step)) b.startCentre = b.centre, b.isMoving = false, step = {};
  b.isMoving |= b.kind == Body::Mover || distance(b.centre, b.startCentre) > rounding;
  return step;
}
void Contacts::findPairs() {
  pairs_.clear(), fastBodies_.clear();
  for (auto& c : Bodies::all().changed()) {
    Body* b = c ? Bodies::find(*c) : nullptr;
    if (!b || !b->isInWorld) continue;
    Vec3 step = updateMovement(*b), size = b->high - b->low;
    Bounds way = sweptBounds(*b, step);
    findPairsWith(*b, way);
    if (step.length() * 2 > std::min({size.x, size.y, size.z})) fastBodies_.push_back({b, way});
  }
  findFastPairs();
  std::sort(pairs_.begin(), pairs_.end(), [](auto& x, auto& y) { return x.key() < y.key(); });
  pairs_.erase(std::unique(pairs_.begin(), pairs_.end(), [](auto& x, auto& y) { return x.key() == y.key(); }),
               pairs_.end());
}

// ---- Updating the contacts -----------------------------------------------------------------------
Contacts::Contact* Contacts::findContact(uint64_t key) {
  auto i = std::lower_bound(contacts_.begin(), contacts_.end(), key, [](auto& c, uint64_t k) { return c.key < k; });
  return i != contacts_.end() && i->key == key && !i->isEndPending && !i->hasEnded ? &*i : nullptr;
}
// Returns true if the contact continues and needn't be tested, because neither collider has changed.
bool Contacts::isUnchanged(const Contact& c) const {
  if (c.isEndPending || c.hasEnded || c.isMomentary) return false;
  const Body &a = *Bodies::find(*c.a), &b = *Bodies::find(*c.b);
  return !a.hasChanged && !b.hasChanged && Bodies::canCollide(*c.a, *c.b);
}
void Contacts::step() {
  Bodies& bodies = Bodies::all();
  bodies.sync();
  findPairs();
  next_.clear(), ended_.clear();
  for (auto& c : contacts_)
    if (isUnchanged(c)) next_.push_back(c);
  for (Pair p : pairs_) {
    Contact* before = findContact(p.key());
    if (!before && !p.a->isMoving && !p.b->isMoving) continue;
    Vec3 way = movementSinceStep(*p.a) - movementSinceStep(*p.b);
    bool isIn = touch(*p.a, *p.b);
    bool isMomentary =
        !isIn && !before && way.lengthSquared() > 0 && isWithinMaxMovement(way) && hasTouchedOnPath(*p.a, *p.b, way);
    if (!isIn && !isMomentary) continue;
    Contact c = before ? *before : Contact{p.key(), p.a->collider, p.b->collider, false};
    c.isMomentary = isMomentary;
    next_.push_back(c);
  }
  std::sort(next_.begin(), next_.end(), [](auto& x, auto& y) { return x.key < y.key; });
  auto next = next_.begin();
  for (auto& c : contacts_) {
    while (next != next_.end() && next->key < c.key) ++next;
    bool goesOn = next != next_.end() && next->key == c.key && !c.isEndPending;
    if (!goesOn && !c.hasEnded) ended_.push_back(c);
  }
  contacts_.swap(next_);

  for (auto& c : bodies.changed())
    if (Body* b = c ? Bodies::find(*c) : nullptr) b->lastCentre = b->centre, b->hasChanged = b->isNew = false;
  bodies.changed().clear();
  timeSinceStep_ = 0;

  for (auto& c : ended_) notifyEnd(c);
  for (size_t i = 0; i < contacts_.size(); ++i) notifyBegin(i);
}

// ---- Notifications. Callbacks may disable or destroy any object. ----------------------------------
void Contacts::notifyBegin(size_t i) {
  Contact& c = contacts_[i];  // stays valid, because only `step` changes the list
  auto kind = std::exchange(c.hasBegun, true) ? World::Contact::Stay : World::Contact::Enter;
  if (c.hasEnded || c.isEndPending) return;
  c.isNotifiedA = true;
  world.notifyContact(kind, c.a, c.b);
  if (c.hasEnded) return;
  c.isNotifiedB = true;
  world.notifyContact(kind, c.b, c.a);
}
void Contacts::notifyEnd(Contact& c) {
  if (std::exchange(c.hasEnded, true)) return;
  if (c.isNotifiedA) world.notifyContact(World::Contact::Exit, c.a, c.b);
  if (c.isNotifiedB) world.notifyContact(World::Contact::Exit, c.b, c.a);
}
void Contacts::endInNextStep(const Collider& gone) {
  for (auto& c : contacts_)
    if (c.a == &gone || c.b == &gone) c.isEndPending = true;
}
void Contacts::endNow(const Collider& gone) {
  for (auto* list : {&ended_, &contacts_})
    for (size_t i = 0; i < list->size(); ++i)
      if ((*list)[i].a == &gone || (*list)[i].b == &gone) notifyEnd((*list)[i]);
}

}  // namespace engine
