// Helpers that create small roads for tests.
#pragma once
#include <gtest/gtest.h>

#include "game/road/model/Segment.h"

namespace game {

// `yaw` is in degrees, and 0 faces along z. The inner segments lie halfway between the centre and
// the edges. Distances keep their defaults until the road is interpolated.
inline TrackWaypoint waypoint(Vec3 position, float yaw = 0, float halfWidth = 2) {
  TrackWaypoint w;
  w.position = position;
  w.rotation = Quat::fromEuler(0, yaw, 0);
  w.halfWidth = halfWidth;
  w.leftSegment = {-halfWidth / 2, 0};
  w.rightSegment = {halfWidth / 2, 0};
  return w;
}

// The chunk only gets waypoints and an interpolator type. Generators stay at their defaults, so
// tests that need others must set them.
inline std::shared_ptr<TrackChunk> chunkOf(Waypoints waypoints,
                                           WaypointInterpolatorType type = WaypointInterpolatorType::直线) {
  auto chunk = std::make_shared<TrackChunk>();
  chunk->waypoints = std::make_shared<Waypoints>(std::move(waypoints));
  chunk->waypointInterpolatorType = type;
  return chunk;
}

inline std::shared_ptr<SegmentSequence> segmentOf(std::vector<std::vector<std::shared_ptr<TrackChunk>>> rows) {
  auto segment = std::make_shared<SegmentSequence>();
  segment->chunks = std::move(rows);
  return segment;
}

// Fails for NaN too, because no comparison with NaN is true. The test carries on after a failure.
inline void expectNear(Vec3 a, Vec3 b, float tolerance = 1e-3f) {
  EXPECT_LT(distance(a, b), tolerance) << a.x << ' ' << a.y << ' ' << a.z << " is not " << b.x << ' ' << b.y << ' '
                                       << b.z;
}

// The nodes come back in the same order as `places`.
inline std::vector<Ref<SceneObject>> nodesAt(std::initializer_list<Vec3> places) {
  std::vector<Ref<SceneObject>> nodes;
  for (Vec3 p : places) {
    nodes.push_back(SceneObject::create("pivot"));
    nodes.back()->setPosition(p);
  }
  return nodes;
}

}  // namespace game
