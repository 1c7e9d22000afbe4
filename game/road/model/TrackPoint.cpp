/*
 * Turns waypoints into the cross-sections that the mesh generators use, one point per waypoint and
 * in the same order.
 */
#include "game/road/model/TrackPoint.h"

#include "game/road/model/TrackWaypoint.h"

namespace game {

TrackPoints TrackPointGenerator::GeneratePoints(const std::vector<TrackWaypoint>&) const { return {}; }
TrackPoints TrackPointGeneratorDefault::GeneratePoints(const std::vector<TrackWaypoint>& waypoints) const {
  return GeneratePointsDefault(waypoints);
}

TrackPoints TrackPointGeneratorDefault::GeneratePointsDefault(const std::vector<TrackWaypoint>& waypoints) {
  TrackPoints points;
  points.reserve(waypoints.size());
  for (auto& w : waypoints) {
    Vec3 t = w.tangent(), n = w.normal(), p = w.position;
    // `halfWidth` has no sign, but the x values of the segments do, so those are added on both
    // sides. With a half width of 17 and a left segment of (-5, -2), the points lie at -17 and -5.
    points.push_back({p - t * w.halfWidth, p + t * w.halfWidth, n, t, p + t * w.leftSegment.x + n * w.leftSegment.y,
                      p + t * w.rightSegment.x + n * w.rightSegment.y, w.height, w.trackColor, w.sidewallColor});
  }
  return points;
}

// Unknown types get the base generator, which makes no points, so the result is never null.
std::shared_ptr<TrackPointGenerator> TrackPointGeneratorFactory::GetGenerator(int type) {
  if (type == int(TrackPointGeneratorType::Default)) return std::make_shared<TrackPointGeneratorDefault>();
  return std::make_shared<TrackPointGenerator>(TrackPointGeneratorType::None);
}

}  // namespace game
