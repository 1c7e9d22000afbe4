// Represents colliders as bodies in the Bullet library's collision world. Only the files in engine/physics use
// this header.
#pragma once
#include <memory>
#include <vector>

#include "engine/physics/Physics.h"

class btCollisionObject;
class btCollisionShape;
class btCollisionWorld;
class btConvexShape;
class btTransform;
class btVector3;

namespace engine {

struct MeshShape;

struct Body {
  enum Kind { Bare, Box, Sphere, Capsule, Mover, Mesh };
  struct ColliderFields {  // the fields of the collider that affect its body; compared with memcmp
    Vec3 centre, size;     // `size` is {radius, height, 0} for capsules and {radius, 0, 0} for spheres
    int axis = 1;
    uint32_t meshSlot = 0, meshLife = 0, meshVersion = 0, isTrigger = 0;
  };
  explicit Body(Collider&);
  ~Body();
  bool isRound() const { return kind == Sphere || kind == Capsule || kind == Mover; }
  Bounds bounds() const { return Bounds::between(low, high); }

  Ref<Collider> collider;
  uint32_t id;  // numbered in the order in which colliders were first enabled; makes the order of results predictable
  uint32_t objectSlot;
  Kind kind = Bare;
  ColliderFields colliderFields;
  Vec3 scale;
  bool isInWorld = false;  // whether the body is in Bullet's world; requires a shape and a finite position
  std::unique_ptr<btCollisionObject> object;
  std::unique_ptr<btCollisionShape> shape;
  std::shared_ptr<MeshShape> mesh;

  // These are world coordinates. The axis of a round body runs from `centre - arm` to `centre + arm`. The body consists
  // of all points within `radius` of its axis.
  Vec3 low, high, centre, arm;
  float radius = 0;
  Vec3 treeMin, treeMax;  // bounds in Bullet's tree, with extra room once the body has moved

  Vec3 lastCentre;          // `centre` in the last `Contacts::step`; initially the same as `startCentre`
  bool hasChanged = false;  // whether the pose or shape may have changed since the last `Contacts::step`
  bool isNew = true;        // true if `lastCentre` hasn't been set since the body was added to Bullet's world
  Vec3 startCentre;         // `centre` after the collider was enabled or last teleported
  // Whether the body has moved away from `startCentre` without being teleported. Also true for a CapsuleMover that
  // stands still.
  bool isMoving = false;
  uint32_t place = 0;  // index in `Bodies::bodies_`
  Body* nextOnObject = nullptr;
};

class Bodies {
 public:
  static Bodies& all();
  btCollisionWorld& world() { return *world_; }

  void add(Collider&);
  void remove(Collider&);
  void deleteBody(Collider&);  // called when the collider is deleted
  void update(Collider&);
  void sync();  // moves the bodies to match their objects; call this before every query
  static Body* find(const Collider& c) { return c.body_; }  // null if the collider has never been enabled
  // Returns the colliders that may have changed since the last `Contacts::step`.
  std::vector<Ref<Collider>>& changed() { return changed_; }
  void storeStartPositions();  // stores the starting positions of colliders that have been enabled since the last call

  // Returns false if the colliders are on the same object or on layers that ignore each other.
  static bool canCollide(const Collider& a, const Collider& b);
  static void ignore(int layerA, int layerB, bool ignored);

 private:
  Bodies();
  void updateIfChanged(Body&);
  void updateChangedBodies();
  void place(Body&);
  void reshape(Body&);
  void setInWorld(Body&, bool);

  btCollisionWorld* world_;
  std::vector<Body*> bodies_;         // bodies of enabled colliders
  std::vector<Body*> firstOnObject_;  // first body of each scene object, indexed by `objectSlot`; see `nextOnObject`
  // Colliders enabled since the first `sync` of this frame. Later `sync` calls check whether their fields have changed.
  std::vector<Ref<Collider>> enabledThisFrame_;
  // Colliders that have been enabled since the last call to `storeStartPositions`.
  std::vector<Ref<Collider>> newlyEnabled_;
  std::vector<Ref<Collider>> changed_;
  int lastUpdateFrame_ = -1;
  uint32_t meshChangeCount_ = 0, nextId_ = 0;
  friend struct Body;
};

btVector3 toBullet(Vec3);
Vec3 fromBullet(const btVector3&);
Body& bodyOf(const btCollisionObject*);

// Finds the point where the ray enters the body. Returns false if the ray misses it, starts inside it or hits only the
// back of a mesh.
bool raycast(const Body&, Vec3 from, Vec3 direction, float length, RayHit&);
// Returns the point of the body that is closest to `to`. Meshes are treated as surfaces, other shapes as solid. In a
// mesh, triangles that are farther away than `reach` may be ignored.
Vec3 closestPointOn(const Body&, Vec3 to, float reach);

}  // namespace engine
