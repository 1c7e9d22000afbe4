// What Bullet's collision world knows of the colliders: for this package's own files.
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
  struct Measures {     // the fields that make the shape; compared as bytes
    Vec3 centre, size;  // or radius and height
    int axis = 1;
    uint32_t meshSlot = 0, meshLife = 0, meshVersion = 0, isTrigger = 0;
  };
  explicit Body(Collider&);
  ~Body();
  bool isRound() const { return kind == Sphere || kind == Capsule || kind == Mover; }
  Bounds bounds() const { return Bounds::between(low, high); }

  Ref<Collider> collider;
  uint32_t id;  // by age: every order that the game can see goes by it
  uint32_t objectSlot;
  Kind kind = Bare;
  Measures measures;
  Vec3 scale;
  bool isIn = false;  // in Bullet's world: enabled, with a shape and a sound pose
  std::unique_ptr<btCollisionObject> object;
  std::unique_ptr<btCollisionShape> shape;
  std::shared_ptr<MeshShape> mesh;

  // In the world. A round one is all that lies within `radius` of the line from centre - arm to centre + arm.
  Vec3 low, high, centre, arm;
  float radius = 0;
  Vec3 roomLow, roomHigh;  // where Bullet's tree looks for it

  Vec3 centreBefore;                       // at the last look for contacts
  bool isChanged = false, isFresh = true;  // since then
  Vec3 centrePut;                          // where it was enabled, or put by a jump
  bool isMoving = false;                   // on its own: it has left that place in small steps
  uint32_t place = 0;                      // in Bodies' list
  Body* nextOnObject = nullptr;
};

class Bodies {
 public:
  static Bodies& all();
  btCollisionWorld& world() { return *world_; }

  void add(Collider&);
  void remove(Collider&);
  void forget(Collider&);  // its memory ends
  void update(Collider&);
  void sync();                                                // to be called before every question
  static Body* find(const Collider& c) { return c.body_; }    // as of the last sync, or null
  std::vector<Ref<Collider>>& changed() { return changed_; }  // since this list was last cleared
  void noteBeginnings();  // those enabled since the last call begin their way where they are now

  // Whether contacts and movers of these two mind each other.
  static bool mayMeet(const Collider& a, const Collider& b);
  static void ignore(int layerA, int layerB, bool ignored);

 private:
  Bodies();
  void check(Body&);
  void checkAll();
  void place(Body&);
  void reshape(Body&);
  void setIn(Body&, bool);

  btCollisionWorld* world_;
  std::vector<Body*> bodies_;            // of enabled colliders
  std::vector<Body*> onSlot_;            // by scene object, the first of a chain
  std::vector<Ref<Collider>> young_;     // enabled in this frame: their fields are still being set
  std::vector<Ref<Collider>> entering_;  // enabled, and perhaps yet to be put in their place
  std::vector<Ref<Collider>> changed_;
  int checkedFrame_ = -1;
  uint32_t meshChanges_ = 0, nextId_ = 0;
  friend struct Body;
};

btVector3 toBullet(Vec3);
Vec3 fromBullet(const btVector3&);
Body& bodyOf(const btCollisionObject*);

// The nearest point of the ray on its surface. One that starts inside, or meets the back of a mesh, passes.
bool meetsRay(const Body&, Vec3 from, Vec3 direction, float length, RayHit&);
// Of the solid shape, of a mesh's surface; of the latter only the triangles within `reach` are looked at.
Vec3 closestOn(const Body&, Vec3 to, float reach);

}  // namespace engine
