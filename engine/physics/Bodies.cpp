/*
 * Keeps a body in Bullet's collision world in step with each enabled collider. `add` queues the
 * object's slot, and `sync` then places the bodies of moved objects: it reads the collider's
 * fields, rebuilds the shape if they or the scale differ, and stores the pose and bounds. Changes
 * that don't move the object are found by comparing the stored fields with the current ones, for
 * all bodies only when a new frame starts or a mesh has changed. Bodies without a usable shape or
 * finite position stay listed but are taken out of Bullet's world.
 */
#include "engine/physics/Bodies.h"

#include <BulletCollision/CollisionShapes/btScaledBvhTriangleMeshShape.h>
#include <btBulletCollisionCommon.h>

#include "engine/core/World.h"
#include "engine/physics/CapsuleMover.h"

namespace engine {

btVector3 toBullet(Vec3 v) { return {v.x, v.y, v.z}; }
Vec3 fromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
Body& bodyOf(const btCollisionObject* o) { return *static_cast<Body*>(o->getUserPointer()); }

// ---- Meshes. Colliders with the same mesh share a tree of triangles. ------------------------------
struct MeshShape {
  // Bullet stores only pointers to the vertices and indices, so this copies both. The members are
  // declared in order of dependency: the tree is destroyed first and the arrays it reads last.
  explicit MeshShape(const Mesh& m) : vertices(m.vertices) {
    // A triangle with an index out of range or a vertex that isn't finite is dropped, since Bullet
    // would read outside the array or build broken bounds.
    auto isSound = [&](int i) {
      return i >= 0 && size_t(i) < vertices.size() && std::isfinite(vertices[size_t(i)].lengthSquared());
    };
    // One or two indices left over at the end are ignored: 7 indices give two triangles.
    for (size_t i = 0; i + 2 < m.triangles.size(); i += 3) {
      const int* t = &m.triangles[i];
      if (isSound(t[0]) && isSound(t[1]) && isSound(t[2])) triangles.insert(triangles.end(), t, t + 3);
    }
    if (triangles.empty()) return;
    arrays =
        std::make_unique<btTriangleIndexVertexArray>(int(triangles.size() / 3), triangles.data(), int(3 * sizeof(int)),
                                                     int(vertices.size()), &vertices[0].x, int(sizeof(Vec3)));
    tree.reset(new btBvhTriangleMeshShape(arrays.get(), true));
  }
  std::vector<Vec3> vertices;
  std::vector<int> triangles;
  std::unique_ptr<btTriangleIndexVertexArray> arrays;
  std::unique_ptr<btBvhTriangleMeshShape> tree;  // null if there are no triangles
};

static std::shared_ptr<MeshShape> sharedMeshShape(const Body::ColliderFields& wanted) {
  struct Entry {
    uint32_t life, version;
    std::weak_ptr<MeshShape> shape;
  };
  // Holds weak pointers, so a tree is freed together with the last body that uses it.
  static std::unordered_map<uint32_t, Entry> made;
  auto* mesh = cast<Mesh>(objectOf(RefBase{wanted.meshSlot, wanted.meshLife}));
  if (!mesh) return nullptr;
  Entry& e = made[wanted.meshSlot];
  auto shape = e.shape.lock();
  // `life` differs if another mesh now occupies the slot, `version` if the same mesh has been
  // modified. Either way a new tree is built, while bodies that haven't been reshaped yet keep the
  // old one alive.
  if (shape && e.life == wanted.meshLife && e.version == wanted.meshVersion) return shape;
  shape = std::make_shared<MeshShape>(*mesh);
  e = {wanted.meshLife, wanted.meshVersion, shape};
  return shape;
}

// ---- One body ------------------------------------------------------------------------------------
static Body::Kind kindOf(const Collider& c) {
  // Compares the exact class. Any other collider becomes `Bare`, for which `reshape` creates no
  // shape, so it stays out of Bullet's world.
  Type* t = c.classType();
  return t == typeOf<BoxCollider>()       ? Body::Box
         : t == typeOf<SphereCollider>()  ? Body::Sphere
         : t == typeOf<CapsuleCollider>() ? Body::Capsule
         : t == typeOf<CapsuleMover>()    ? Body::Mover
         : t == typeOf<MeshCollider>()    ? Body::Mesh
                                          : Body::Bare;
}
Body::Body(Collider& c)
    : collider(&c),
      id(Bodies::all().nextId_++),
      objectSlot(c.object().slot()),
      kind(kindOf(c)),
      object(new btCollisionObject) {
  // `bodyOf` relies on this pointer to get from a Bullet object back to its body.
  object->setUserPointer(this);
}
Body::~Body() = default;

static Body::ColliderFields readColliderFields(Body::Kind kind, const Collider& c) {
  Body::ColliderFields m;
  m.isTrigger = c.isTrigger;
  if (kind == Body::Box) {
    auto& box = static_cast<const BoxCollider&>(c);
    m.centre = box.center, m.size = box.size;
  } else if (kind == Body::Sphere) {
    auto& ball = static_cast<const SphereCollider&>(c);
    m.centre = ball.center, m.size.x = ball.radius;
  } else if (kind == Body::Capsule) {
    auto& capsule = static_cast<const CapsuleCollider&>(c);
    m.centre = capsule.center, m.size = {capsule.radius, capsule.height, 0};
    m.axis = clamp(capsule.direction, 0, 2);
  } else if (kind == Body::Mover) {
    auto& mover = static_cast<const CapsuleMover&>(c);
    m.centre = mover.center, m.size = {mover.radius, mover.height, 0};
  } else if (kind == Body::Mesh) {
    auto& mesh = static_cast<const MeshCollider&>(c).mesh;
    // Including the version makes a modified mesh look like a changed field, which triggers a
    // reshape. Without a mesh, all three numbers stay 0.
    if (const Mesh* p = mesh.get()) m.meshSlot = mesh.index, m.meshLife = mesh.life, m.meshVersion = p->version();
  }
  return m;
}

// Creates the new shape in the memory of the old one, so that a collider with an animated scale doesn't allocate
// memory.
template <class Shape, class... A> static void setShape(Body& b, A&&... a) {
  // Reusing the memory requires that the old shape has the same type as the new one. This holds
  // because `reshape` chooses the type by `kind`, which is fixed when the body is created.
  if (b.shape) {
    b.shape->~btCollisionShape();
    new (static_cast<void*>(b.shape.get())) Shape(a...);
  } else {
    b.shape.reset(new Shape(a...));
  }
  b.object->setCollisionShape(b.shape.get());
}

void Bodies::reshape(Body& b) {
  // Boxes and round shapes are symmetrical, so the sign of the scale doesn't matter to them.
  // Meshes get the signed scale below, which keeps mirrored meshes mirrored.
  Vec3 s{std::abs(b.scale.x), std::abs(b.scale.y), std::abs(b.scale.z)};
  Vec3 size = b.colliderFields.size;
  if (b.kind == Body::Box) {
    Vec3 half = scaled(size, s) * 0.5f;
    setShape<btBoxShape>(b, btVector3(std::abs(half.x), std::abs(half.y), std::abs(half.z)));
    return b.shape->setMargin(0);  // a margin would round the edges
  }
  if (b.kind == Body::Mesh) {
    // The old mesh is kept until the end of this block, because `b.shape` still uses it.
    auto old = std::exchange(b.mesh, sharedMeshShape(b.colliderFields));
    // A mesh without triangles, or one scaled to almost nothing along an axis, gets no shape.
    // `place` then takes the body out of the world.
    if (!b.mesh || !b.mesh->tree || std::min({s.x, s.y, s.z}) < 1e-6f) b.mesh = nullptr;
    if (b.mesh)
      setShape<btScaledBvhTriangleMeshShape>(b, b.mesh->tree.get(), toBullet(b.scale));
    else
      b.shape = nullptr;
    return;
  }
  if (!b.isRound()) return;
  const float along[] = {s.x, s.y, s.z};
  int axis = b.colliderFields.axis;
  // The larger of the two scales across the axis applies to the radius, because a capsule can't be
  // elliptical. With radius 0.5, height 2, the y axis and scale (1, 3, 2), `across` is 2 and the
  // radius 1.
  float across = std::max(along[(axis + 1) % 3], along[(axis + 2) % 3]);
  if (b.kind == Body::Sphere) across = std::max(across, along[axis]);
  b.radius = std::abs(size.x) * across;
  // The height includes the round ends, so the radius is subtracted: in the example above, 2 * 3 *
  // 0.5 - 1 = 2, a straight part of length 4. Spheres have height 0 and get a straight part of
  // length 0.
  float half = std::max(0.f, std::abs(size.y) * along[axis] * 0.5f - b.radius);
  setShape<btCapsuleShape>(b, b.radius, half * 2);
}

// ---- Poses ---------------------------------------------------------------------------------------
void Bodies::place(Body& b) {
  SceneObject& o = b.collider->object();
  Vec3 scale = o.scale();
  Body::ColliderFields colliderFields = readColliderFields(b.kind, *b.collider);
  bool shouldReshape =
      std::memcmp(&colliderFields, &b.colliderFields, sizeof colliderFields) || !(scale == b.scale) || !b.shape;
  if (shouldReshape) {
    // Must be stored before the call, because `reshape` reads both from the body.
    b.colliderFields = colliderFields, b.scale = scale;
    reshape(b);
  }
  // The flag keeps a body that is placed repeatedly from being listed more than once while it is
  // set.
  if (!std::exchange(b.hasChanged, true)) changed_.push_back(b.collider);

  Vec3 centre = o.toWorld(colliderFields.centre);
  if (!b.shape || !std::isfinite(centre.lengthSquared()) || !std::isfinite(scale.lengthSquared()))
    return setInWorld(b, false);
  // A mover stays upright however its object is rotated.
  Quat q = b.kind == Body::Mover ? Quat::identity : o.rotation();
  Vec3 x = (q * Vec3::right).normalized(), y = (q * Vec3::up).normalized(), z = (q * Vec3::forward).normalized();
  // A `btCapsuleShape` is parallel to the y axis, so the pose has to be rotated for the other axes.
  if (b.isRound() && colliderFields.axis == 0) std::tie(x, y) = std::pair(-y, x);
  // One axis is negated in the swap so that the matrix remains a rotation instead of a reflection.
  if (b.isRound() && colliderFields.axis == 2) std::tie(y, z) = std::pair(z, -y);
  // The constructor takes the matrix row by row, so x, y and z become its columns.
  btTransform pose(btMatrix3x3(x.x, y.x, z.x, x.y, y.y, z.y, x.z, y.z, z.z), toBullet(centre));
  b.object->setWorldTransform(pose);
  b.centre = centre;
  if (b.isRound()) {
    b.arm = y * static_cast<btCapsuleShape*>(b.shape.get())->getHalfHeight();
    // The bounds of the axis, extended by the radius: an arm of (0, 2, 0) and radius 1 reach (1,
    // 3, 1) from the centre.
    Vec3 reach = Vec3{std::abs(b.arm.x), std::abs(b.arm.y), std::abs(b.arm.z)} + Vec3::one * b.radius;
    b.low = centre - reach, b.high = centre + reach;
  } else {
    btVector3 low, high;
    b.shape->getAabb(pose, low, high);
    b.low = fromBullet(low), b.high = fromBullet(high);
  }
  // Finite but huge values can still overflow here.
  if (!std::isfinite((b.high - b.low).lengthSquared())) return setInWorld(b, false);
  if (!b.isInWorld) {
    // Bullet computes the bounds itself when an object is added, from the pose set above. They
    // have no extra room yet.
    b.treeMin = b.low, b.treeMax = b.high;
    return setInWorld(b, true);
  }
  auto isLessOrEqual = [](Vec3 low, Vec3 v) { return low.x <= v.x && low.y <= v.y && low.z <= v.z; };
  if (isLessOrEqual(b.treeMin, b.low) && isLessOrEqual(b.high, b.treeMax)) return;
  // The body will probably keep moving. Larger bounds avoid updating Bullet's tree after every small movement.
  const Vec3 room{0.5f, 0.5f, 0.5f};
  // If a body spanning 0 to 1 moves by 0.2, the tree gets -0.3 to 1.7, and the next 0.5 in either
  // direction needs no update.
  b.treeMin = b.low - room, b.treeMax = b.high + room;
  world_->getBroadphase()->setAabb(b.object->getBroadphaseHandle(), toBullet(b.treeMin), toBullet(b.treeMax),
                                   world_->getDispatcher());
}
void Bodies::setInWorld(Body& b, bool in) {
  // Does nothing if the state stays the same, so an object isn't added or removed twice.
  if (std::exchange(b.isInWorld, in) == in) return;
  b.isNew = true;
  if (in)
    world_->addCollisionObject(b.object.get());
  else
    world_->removeCollisionObject(b.object.get());
}

// Detects changed fields only. Changes to the object's pose arrive through
// `SceneObject::movedSlots`.
void Bodies::updateIfChanged(Body& b) {
  Body::ColliderFields now = readColliderFields(b.kind, *b.collider);
  if (std::memcmp(&now, &b.colliderFields, sizeof now)) place(b);
}
void Bodies::updateChangedBodies() {
  if (std::exchange(lastUpdateFrame_, Time::frames) != Time::frames) {
    enabledThisFrame_.clear();
    // Bullet's tree is inefficient, because bodies are added one by one. Optimising it a little every frame makes
    // queries faster.
    static_cast<btDbvtBroadphase*>(world_->getBroadphase())->m_sets[0].optimizeIncremental(20);
  }
  meshChangeCount_ = Mesh::changes;
  for (Body* b : bodies_) updateIfChanged(*b);
}
// After the first call in a frame, only recently enabled colliders are checked for changed fields,
// unless a mesh changes. For others, `update` applies a change at once.
void Bodies::sync() {
  if (lastUpdateFrame_ != Time::frames || meshChangeCount_ != Mesh::changes) updateChangedBodies();
  for (auto& c : enabledThisFrame_)
    if (c && c->isLive()) updateIfChanged(*c->body_);
  auto& moved = SceneObject::movedSlots;
  // The slot may lie beyond the end of the list, which only grows to fit objects that have had an
  // enabled collider.
  for (size_t i = 0; i < moved.size(); ++i)
    for (Body* b = moved[i] < firstOnObject_.size() ? firstOnObject_[moved[i]] : nullptr; b; b = b->nextOnObject) {
      place(*b);
      b->collider->object().trackNextMove();
    }
  moved.clear();
}
void Bodies::storeStartPositions() {
  if (newlyEnabled_.empty()) return;
  sync();
  for (auto& c : newlyEnabled_) {
    Body* b = c ? find(*c) : nullptr;
    // A collider listed twice is handled once, because the first pass clears `isNew`. Bodies
    // outside the world keep the flag.
    if (!b || !b->isInWorld || !std::exchange(b->isNew, false)) continue;
    b->lastCentre = b->startCentre = b->centre;
    b->isMoving = false;
  }
  newlyEnabled_.clear();
}

// ---- The list of bodies --------------------------------------------------------------------------
Bodies& Bodies::all() {
  static Bodies& all = *new Bodies;  // never deleted, so that colliders can use it until the program ends
  return all;
}
Bodies::Bodies() {
  btDefaultCollisionConstructionInfo pools;  // can be small, because Bullet doesn't store any pairs here
  pools.m_defaultMaxPersistentManifoldPoolSize = pools.m_defaultMaxCollisionAlgorithmPoolSize = 64;
  auto* rules = new btDefaultCollisionConfiguration(pools);
  auto* broadphase = new btDbvtBroadphase(new btNullPairCache);
  broadphase->m_deferedcollide = true;  // `Contacts` searches for pairs itself
  world_ = new btCollisionWorld(new btCollisionDispatcher(rules), broadphase, rules);
}

void Bodies::add(Collider& c) {
  // A collider that is enabled again reuses its body and thus keeps its `id`. Each `add` needs a
  // `remove` before the next one; otherwise `nextOnObject` would point to the body itself and the
  // loop in `sync` wouldn't end.
  if (!c.body_) c.body_ = new Body(c);
  Body& b = *c.body_;
  b.place = uint32_t(bodies_.size());
  bodies_.push_back(&b);
  enabledThisFrame_.push_back(&c);
  newlyEnabled_.push_back(&c);
  if (firstOnObject_.size() <= b.objectSlot)
    firstOnObject_.resize(std::max<size_t>(b.objectSlot + 1, firstOnObject_.size() * 2));
  b.nextOnObject = std::exchange(firstOnObject_[b.objectSlot], &b);
  SceneObject::movedSlots.push_back(b.objectSlot);  // so that the next `sync` updates the body's position
}
void Bodies::remove(Collider& c) {
  Body& b = *c.body_;
  // Fills the gap with the last body, so nothing else shifts: removing B from A, B, C, D gives A,
  // D, C. This also works if the body is the last one itself.
  bodies_[b.place] = bodies_.back();
  bodies_[b.place]->place = b.place;
  bodies_.pop_back();
  // `p` points to the link that leads to the body, so the first body of the object needs no
  // special case. The body must be in the list.
  Body** p = &firstOnObject_[b.objectSlot];
  while (*p != &b) p = &(*p)->nextOnObject;
  *p = b.nextOnObject;
  setInWorld(b, false);
}
// An enabled collider has to be passed to `remove` first, since the lists hold plain pointers to
// its body.
void Bodies::deleteBody(Collider& c) { delete std::exchange(c.body_, nullptr); }
void Bodies::update(Collider& c) {
  if (c.isLive() && c.body_) updateIfChanged(*c.body_);
}

// ---- Layers --------------------------------------------------------------------------------------
static uint32_t ignoredBy[32];
// Layers wrap around at 32, so layer 33 counts as layer 1 and the shifts stay in range.
static int layerOf(const Collider& c) { return c.object().layer & 31; }

void Bodies::ignore(int a, int b, bool ignored) {
  // Sets both directions, so `canCollide` needs to test only one: ignoring 2 and 5 sets bit 5 of
  // entry 2 and bit 2 of entry 5.
  for (auto [from, to] : {std::pair(a & 31, b & 31), std::pair(b & 31, a & 31)})
    ignoredBy[from] = ignored ? ignoredBy[from] | 1u << to : ignoredBy[from] & ~(1u << to);
}
bool Bodies::canCollide(const Collider& a, const Collider& b) {
  return &a.object() != &b.object() && !(ignoredBy[layerOf(a)] >> layerOf(b) & 1);
}

}  // namespace engine
