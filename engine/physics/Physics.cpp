#include "engine/physics/Physics.h"

#include <BulletCollision/CollisionShapes/btScaledBvhTriangleMeshShape.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <BulletCollision/NarrowPhaseCollision/btVoronoiSimplexSolver.h>
#include <btBulletCollisionCommon.h>

#include <algorithm>

#include "engine/physics/Bodies.h"

namespace engine {

// ---- One body ------------------------------------------------------------------------------------
static float rayDistanceToSphere(Vec3 centre, float radius, Vec3 from, Vec3 direction) {
  Vec3 o = from - centre;
  float b = dot(o, direction), h = b * b - o.lengthSquared() + radius * radius;
  return h < 0 ? -1 : -b - std::sqrt(h);
}
// Returns the distance at which the ray enters the capsule, or a negative number if it doesn't.
static float rayDistanceToCapsule(const Body& b, Vec3 from, Vec3 direction) {
  Vec3 foot = b.centre - b.arm, line = b.arm * 2, o = from - foot;
  float ll = line.lengthSquared(), ld = dot(line, direction), lo = dot(line, o), a = ll - ld * ld;
  // If the ray is parallel to the axis, it can only enter at one of the ends.
  if (a <= ll * 1e-5f) return rayDistanceToSphere(ld > 0 ? foot : foot + line, b.radius, from, direction);
  float k = ll * dot(o, direction) - lo * ld, c = ll * (o.lengthSquared() - b.radius * b.radius) - lo * lo;
  float h = k * k - a * c;
  if (h < 0) return -1;
  float t = (-k - std::sqrt(h)) / a, along = lo + t * ld;
  if (along > 0 && along < ll) return t;
  return rayDistanceToSphere(along <= 0 ? foot : foot + line, b.radius, from, direction);
}
static Vec3 closestPointOnAxis(const Body& b, Vec3 to) {
  Vec3 foot = b.centre - b.arm, line = b.arm * 2;
  float ll = line.lengthSquared();
  return ll > 0 ? foot + line * clamp01(dot(to - foot, line) / ll) : foot;
}
static bool intersectsCapsule(const Body& b, Vec3 from, Vec3 to, float& part, Vec3& normal) {
  float length = distance(from, to);
  Vec3 direction = (to - from) / length;
  float t = rayDistanceToCapsule(b, from, direction);
  if (t < 0 || t > length) return false;
  part = t / length;
  Vec3 at = from + direction * t;
  normal = (at - closestPointOnAxis(b, at)).normalized();
  return true;
}

static bool intersectsBox(const Body& b, Vec3 from, Vec3 to, float& part, Vec3& normal) {
  const btTransform& pose = b.object->getWorldTransform();
  btVector3 half = static_cast<const btBoxShape*>(b.shape.get())->getHalfExtentsWithMargin(), n(0, 0, 0);
  part = 1;
  if (!btRayAabb(pose.invXform(toBullet(from)), pose.invXform(toBullet(to)), -half, half, part, n)) return false;
  normal = fromBullet(pose.getBasis() * -n);  // Bullet's normal points inwards
  return !n.isZero();                         // the normal is zero if the ray starts inside the box
}

static bool intersectsMesh(const Body& b, Vec3 from, Vec3 to, float& part, Vec3& normal) {
  struct Nearest final : btTriangleRaycastCallback {
    using btTriangleRaycastCallback::btTriangleRaycastCallback;
    btScalar reportHit(const btVector3& n, btScalar fraction, int, int) override {
      normal = n;
      return fraction;
    }
    btVector3 normal{0, 0, 0};
  };
  const btTransform& pose = b.object->getWorldTransform();
  auto* shape = static_cast<btScaledBvhTriangleMeshShape*>(b.shape.get());
  // The ray is tested against the unscaled mesh, because a negative scale would swap front and back.
  btVector3 scale = toBullet(b.scale);
  btVector3 a = pose.invXform(toBullet(from)) / scale, z = pose.invXform(toBullet(to)) / scale;
  Nearest nearest(a, z,
                  btTriangleRaycastCallback::kF_FilterBackfaces | btTriangleRaycastCallback::kF_KeepUnflippedNormal);
  shape->getChildShape()->performRaycast(&nearest, a, z);
  if (nearest.m_hitFraction >= 1) return false;
  part = nearest.m_hitFraction;
  normal = fromBullet(pose.getBasis() * (nearest.normal / scale)).normalized();
  return true;
}

bool raycast(const Body& b, Vec3 from, Vec3 direction, float length, RayHit& hit) {
  // Only the part of the ray near the body is tested. Bullet returns the hit as a fraction of the length, which isn't
  // precise enough for a long ray.
  Bounds box = b.bounds();
  float middle = dot(box.centre - from, direction), reach = box.extents.length() * 1.01f + 0.1f;
  float start = std::max(0.f, middle - reach), end = std::min(length, middle + reach), part;
  if (start >= end) return false;
  Vec3 a = from + direction * start, z = from + direction * end;
  auto intersects = b.isRound() ? intersectsCapsule : b.kind == Body::Box ? intersectsBox : intersectsMesh;
  if (!intersects(b, a, z, part, hit.normal)) return false;
  hit.collider = b.collider;
  hit.distance = start + (end - start) * part;
  hit.point = from + direction * hit.distance;
  return true;
}

static Vec3 closestPointOnMesh(const Body& b, Vec3 to, float reach) {
  struct Closest final : btTriangleCallback {
    void processTriangle(btVector3* t, int, int) override {
      btVoronoiSimplexSolver solver;
      btSubSimplexClosestResult r;
      if (!solver.closestPtPointTriangle(to, t[0], t[1], t[2], r)) r.m_closestPointOnSimplex = t[0];
      btScalar d = r.m_closestPointOnSimplex.distance2(to);
      if (d < least) least = d, point = r.m_closestPointOnSimplex;
    }
    btVector3 to, point;
    btScalar least = INFINITY;
  } closest;
  const btTransform& pose = b.object->getWorldTransform();
  btScalar most = std::min(reach, 1e8f);
  btVector3 around(most, most, most);
  closest.to = pose.invXform(toBullet(to));
  closest.point = closest.to + btVector3(INFINITY, 0, 0);
  static_cast<btScaledBvhTriangleMeshShape*>(b.shape.get())
      ->processAllTriangles(&closest, closest.to - around, closest.to + around);
  return fromBullet(pose * closest.point);
}
Vec3 closestPointOn(const Body& b, Vec3 to, float reach) {
  if (b.kind == Body::Mesh) return closestPointOnMesh(b, to, reach);
  if (b.kind == Body::Box) {
    const btTransform& pose = b.object->getWorldTransform();
    btVector3 half = static_cast<const btBoxShape*>(b.shape.get())->getHalfExtentsWithMargin();
    btVector3 inside = pose.invXform(toBullet(to)), kept = inside;
    kept.setMax(-half), kept.setMin(half);
    return kept == inside ? to : fromBullet(pose * kept);
  }
  Vec3 axisPoint = closestPointOnAxis(b, to), out = to - axisPoint;
  float distance = out.length();
  return distance <= b.radius ? to : axisPoint + out * (b.radius / distance);
}

// ---- Rays ----------------------------------------------------------------------------------------
static bool isOn(const Body& b, uint32_t layers) { return layers >> (b.collider->object().layer & 31) & 1; }
static bool isNearer(const RayHit& a, const RayHit& b, uint32_t idA, uint32_t idB) {
  return a.distance != b.distance ? a.distance < b.distance : idA < idB;
}

template <class F> static void forEachRayHit(Vec3 from, Vec3 direction, float length, uint32_t layers, F found) {
  struct Walk final : btBroadphaseRayCallback {
    explicit Walk(F& f) : found(f) {}
    bool process(const btBroadphaseProxy* proxy) override {
      const Body& b = bodyOf(static_cast<btCollisionObject*>(proxy->m_clientObject));
      RayHit hit;
      if (isOn(b, layers) && raycast(b, from, direction, length, hit)) found(b, hit);
      return true;
    }
    F& found;
    Vec3 from, direction;
    float length;
    uint32_t layers;
  } walk(found);
  direction = direction.normalized();
  length = std::min(length, 1e6f);
  if (direction.lengthSquared() < 0.5f || !(length > 0) || !std::isfinite(from.lengthSquared())) return;
  Bodies::all().sync();
  walk.from = from, walk.direction = direction, walk.length = length, walk.layers = layers;
  const float parts[] = {direction.x, direction.y, direction.z};
  for (int i = 0; i < 3; ++i) {
    walk.m_rayDirectionInverse[i] = parts[i] == 0 ? btScalar(BT_LARGE_FLOAT) : 1 / parts[i];
    walk.m_signs[i] = walk.m_rayDirectionInverse[i] < 0;
  }
  walk.m_lambda_max = length;
  btVector3 margin(0.01f, 0.01f, 0.01f);  // the bounds of a flat mesh have no thickness
  Bodies::all().world().getBroadphase()->rayTest(toBullet(from), toBullet(from + direction * length), walk, -margin,
                                                 margin);
}

std::optional<RayHit> Physics::ray(Vec3 from, Vec3 direction, float length, uint32_t layers) {
  std::optional<RayHit> nearest;
  uint32_t id = 0;
  forEachRayHit(from, direction, length, layers, [&](const Body& b, const RayHit& hit) {
    if (!nearest || isNearer(hit, *nearest, b.id, id)) nearest = hit, id = b.id;
  });
  return nearest;
}
std::vector<RayHit> Physics::allRayHits(Vec3 from, Vec3 direction, float length, uint32_t layers) {
  std::vector<std::pair<RayHit, uint32_t>> found;
  forEachRayHit(from, direction, length, layers,
                [&](const Body& b, const RayHit& hit) { found.emplace_back(hit, b.id); });
  std::sort(found.begin(), found.end(),
            [](auto& a, auto& b) { return isNearer(a.first, b.first, a.second, b.second); });
  std::vector<RayHit> hits;
  for (auto& [hit, id] : found) hits.push_back(hit);
  return hits;
}

// ---- Overlaps ------------------------------------------------------------------------------------
std::vector<Ref<Collider>> Physics::overlapSphere(Vec3 centre, float radius, uint32_t layers) {
  struct Walk final : btBroadphaseAabbCallback {
    bool process(const btBroadphaseProxy* proxy) override {
      const Body& b = bodyOf(static_cast<btCollisionObject*>(proxy->m_clientObject));
      if (isOn(b, layers) && distance(closestPointOn(b, centre, radius), centre) <= radius)
        found.emplace_back(b.id, b.collider);
      return true;
    }
    Vec3 centre;
    float radius;
    uint32_t layers;
    std::vector<std::pair<uint32_t, Ref<Collider>>> found;
  } walk;
  if (!std::isfinite(centre.lengthSquared()) || !(radius >= 0)) return {};
  walk.centre = centre, walk.radius = radius, walk.layers = layers;
  Bodies::all().sync();
  btVector3 reach(radius, radius, radius);
  Bodies::all().world().getBroadphase()->aabbTest(toBullet(centre) - reach, toBullet(centre) + reach, walk);
  std::sort(walk.found.begin(), walk.found.end(), [](auto& a, auto& b) { return a.first < b.first; });
  std::vector<Ref<Collider>> all;
  for (auto& [id, c] : walk.found) all.push_back(c);
  return all;
}

void Physics::ignore(int layerA, int layerB, bool ignored) { Bodies::ignore(layerA, layerB, ignored); }

}  // namespace engine
