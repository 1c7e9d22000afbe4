#include "engine/physics/CapsuleMover.h"

#include <btBulletCollisionCommon.h>

#include "engine/core/Time.h"
#include "engine/physics/Bodies.h"

namespace engine {

REGISTER(CapsuleMover)

// Calculates how the capsule moves through its surroundings. The capsule tries to stay `skinWidth` away from obstacles.
// Otherwise, it might get stuck, for example on the edges between the triangles of a road.
class CapsulePath {
 public:
  CapsulePath(const Body& b, float skin, float slopeLimit)
      : at(b.centre), body_(b), skinWidth_(skin), minNormalY_(std::cos(slopeLimit * radiansPerDegree) - 1e-4f) {}
  Vec3 at;

  void resolveOverlaps();
  float rise(float height);  // moves up by `height`, or less if there is an obstacle; returns the distance
  bool slide(Vec3 by);       // returns true if something too steep to climb blocked the capsule
  bool land(float drop);     // moves down by up to `drop`; returns true if it reaches the ground
  bool isOnSteepGround() const { return isOnSteepGround_; }

 private:
  struct Hit {
    float distance;
    Vec3 point, normal;
    const Body* body;
  };
  struct Obstacles;
  bool sweep(Vec3 by, Hit&) const;
  bool isSteep(Vec3 normal) const { return normal.y < minNormalY_; }
  bool isSteepGround(const Hit&) const;
  static bool isObstacle(const Body& self, const btBroadphaseProxy*);

  const Body& body_;
  float skinWidth_, minNormalY_;
  bool isOnSteepGround_ = false;
};

bool CapsulePath::isObstacle(const Body& self, const btBroadphaseProxy* proxy) {
  const Collider &c = *bodyOf(static_cast<btCollisionObject*>(proxy->m_clientObject)).collider, &mover = *self.collider;
  return !c.isTrigger && Bodies::canCollide(mover, c) && !c.object().isSelfOrDescendantOf(mover.object());
}

struct CapsulePath::Obstacles final : btCollisionWorld::ClosestConvexResultCallback {
  Obstacles(const Body& self, const btVector3& a, const btVector3& z) : ClosestConvexResultCallback(a, z), self(self) {}
  bool needsCollision(btBroadphaseProxy* proxy) const override { return isObstacle(self, proxy); }
  const Body& self;
};
bool CapsulePath::sweep(Vec3 by, Hit& hit) const {
  btTransform from(btMatrix3x3::getIdentity(), toBullet(at)), to(btMatrix3x3::getIdentity(), toBullet(at + by));
  Obstacles nearest(body_, from.getOrigin(), to.getOrigin());
  Bodies::all().world().convexSweepTest(static_cast<btConvexShape*>(body_.shape.get()), from, to, nearest);
  if (!nearest.hasHit()) return false;
  hit = {by.length() * nearest.m_closestHitFraction, fromBullet(nearest.m_hitPointWorld),
         fromBullet(nearest.m_hitNormalWorld).normalized(), &bodyOf(nearest.m_hitCollisionObject)};
  return true;
}

// Pushes the capsule out of obstacles that overlap it.
void CapsulePath::resolveOverlaps() {
  struct DeepestOverlap final : btCollisionWorld::ContactResultCallback {
    explicit DeepestOverlap(const Body& self) : self(self) {}
    bool needsCollision(btBroadphaseProxy* proxy) const override { return isObstacle(self, proxy); }
    btScalar addSingleResult(btManifoldPoint& p, const btCollisionObjectWrapper* a, int, int,
                             const btCollisionObjectWrapper*, int, int) override {
      if (p.getDistance() >= distance) return 0;
      distance = p.getDistance();
      out = fromBullet(p.m_normalWorldOnB) * (a->getCollisionObject() == self.object.get() ? 1.f : -1.f);
      return 0;
    }
    const Body& self;
    float distance = -0.001f;
    Vec3 out;
  };
  btCollisionObject& object = *body_.object;
  const btTransform pose = object.getWorldTransform();
  for (int i = 0; i < 4; ++i) {
    DeepestOverlap deepest(body_);
    Bodies::all().world().contactTest(&object, deepest);
    if (deepest.out == Vec3::zero) break;
    at += deepest.out * (skinWidth_ - deepest.distance);
    object.getWorldTransform().setOrigin(toBullet(at));
  }
  object.setWorldTransform(pose);  // restores the old pose, because the body moves later, with its scene object
}

float CapsulePath::rise(float height) {
  if (height <= 0) return 0;
  Hit hit;
  if (sweep({0, height + skinWidth_, 0}, hit)) height = std::clamp(hit.distance - skinWidth_, 0.f, height);
  at.y += height;
  return height;
}

bool CapsulePath::slide(Vec3 by) {
  const Vec3 wanted = by;
  Vec3 lastNormal;
  bool isBlocked = false;
  for (int i = 0; i < 5; ++i) {
    float length = by.length();
    if (length < 1e-5f) break;
    Hit hit;
    Vec3 way = by / length;
    if (!sweep(way * (length + skinWidth_), hit)) {
      at += by;
      break;
    }
    float gap = skinWidth_ / std::max(-dot(way, hit.normal), 0.1f);
    float travel = std::clamp(hit.distance - gap, 0.f, length);
    at += way * travel;
    by = way * (length - travel);
    if (dot(by, hit.normal) >= 0) hit.normal = -way;  // treats the obstacle as a wall that faces the capsule
    Vec3 normal = hit.normal, along = projectOnPlane(by, normal);
    if (along.y > 1e-5f && isSteep(normal)) {  // treats a steep slope as a wall instead of sliding up
      normal = Vec3{normal.x, 0, normal.z}.normalized();
      along = projectOnPlane(by, normal);
    }
    isBlocked |= isSteep(hit.normal);
    // In a corner, the capsule moves along the edge between the two surfaces.
    if (i && dot(along, lastNormal) < 0) along = project(by, cross(lastNormal, normal));
    if (dot(along, wanted) <= 0) break;
    lastNormal = normal;
    by = along;
  }
  return isBlocked;
}

// Returns whether the ground is too steep to stand on. If the round end of the capsule touches an edge, the normal is
// slanted even if the ground is level. So this tests the slope of the ground behind the edge.
bool CapsulePath::isSteepGround(const Hit& hit) const {
  if (!isSteep(hit.normal)) return false;
  Vec3 inwards = Vec3{-hit.normal.x, 0, -hit.normal.z}.normalized() * 0.02f;
  RayHit ground;
  return !raycast(*hit.body, hit.point + inwards + Vec3{0, 0.1f, 0}, Vec3::down, 0.2f, ground) ||
         isSteep(ground.normal);
}
bool CapsulePath::land(float drop) {
  Hit hit;
  isOnSteepGround_ = false;
  if (!sweep({0, -(drop + skinWidth_ * 2), 0}, hit)) {
    at.y -= drop;
    return false;
  }
  float travel = std::min(hit.distance - skinWidth_, drop);
  at.y -= travel;
  isOnSteepGround_ = isSteepGround(hit);
  if (isOnSteepGround_ && drop - travel > 1e-4f) slide({0, travel - drop, 0});
  return true;
}

int CapsuleMover::move(Vec3 by) {
  flags_ = None;
  velocity_ = {};
  Bodies::all().sync();
  Bodies::all().update(*this);  // applies changed fields
  const Body* body = Bodies::find(*this);
  if (!isLive() || !body->isInWorld || !std::isfinite(by.lengthSquared())) return None;

  CapsulePath way(*body, skinWidth, slopeLimit);
  way.resolveOverlaps();
  const Vec3 start = way.at, flat{by.x, 0, by.z};
  const float up = std::max(by.y, 0.f);
  auto go = [&](float step) {
    way.at = start;
    flags_ = None;
    float risen = way.rise(up + step);
    if (risen < up) flags_ |= Above;
    if (way.slide(flat)) flags_ |= Sides;
    if (way.land(std::max(risen - up, 0.f) + std::max(-by.y, 0.f))) flags_ |= Below;
  };
  bool isWalking = !(flat == Vec3::zero);
  go(isWalking ? stepOffset : 0);
  // If the capsule has climbed a steep slope instead of a step, the movement is repeated without climbing.
  bool hasClimbedSlope = way.isOnSteepGround() && way.at.y > start.y + up + 0.001f;
  if (isWalking && (hasClimbedSlope || flags_ & Sides)) {
    Vec3 stepped = way.at;
    int flags = flags_;
    go(0);  // without climbing, the capsule may get farther under a low beam
    if (!hasClimbedSlope && dot(stepped - way.at, flat) >= 0) way.at = stepped, flags_ = flags;
  }

  Vec3 moved = way.at - body->centre;
  object().setPosition(object().position() + moved);
  if (Time::delta > 0) velocity_ = moved / Time::delta;
  return flags_;
}

}  // namespace engine
