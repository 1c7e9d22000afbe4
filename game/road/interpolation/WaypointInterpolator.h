// Calculates many waypoints from the few that are stored in a chunk. The meshes are built along these waypoints, and
// the hero follows them.
#pragma once
#include <vector>

#include "game/road/model/TrackWaypoint.h"

namespace game {

ENUM(WaypointInterpolatorType, 三次插值样条曲线, 直线, 贝塞尔曲线, 圆弧曲线)

using Waypoints = std::vector<TrackWaypoint>;

class WaypointInterpolator {
 public:
  const WaypointInterpolatorType type;
  explicit WaypointInterpolator(WaypointInterpolatorType type) : type(type) {}
  virtual ~WaypointInterpolator() = default;

  // Returns the interpolated waypoints, which are about `resolution` metres apart. Also sets `interpolatedStartAt` and
  // the length of the chunk in the stored `waypoints`. `isForceY` prevents Hermite and Bézier curves from tilting
  // sideways between their ends.
  virtual Waypoints Generate(Waypoints& waypoints, int resolution, bool isForceY) const;

  static void NormalizeTrackDistance(float distanceAbsolute, Waypoints& waypoints, Waypoints& interpolatedWaypoints);
  // Returns the cross-section at `pos`. The search starts at the waypoint `startAtIndex`. `lastT` receives the fraction
  // of the way from the waypoint before `pos` to the one after it. It may be below 0 or above 1.
  static TrackWaypoint Interpolate(const Waypoints&, Vec3 pos, float& lastT, int startAtIndex);
  static TrackWaypoint Interpolate(const Waypoints&, Vec3 pos);
  // Returns the cross-section at a fraction of the length, from 0 to 1.
  static TrackWaypoint InterpolateFromTrackDistance(const Waypoints&, float trackDistance);
};

class WaypointInterpolatorLineal final : public WaypointInterpolator {  // straight lines with mitred corners
 public:
  WaypointInterpolatorLineal() : WaypointInterpolator(WaypointInterpolatorType::直线) {}
  Waypoints Generate(Waypoints&, int resolution, bool isForceY) const override;
};

class WaypointInterpolatorCircle final : public WaypointInterpolator {  // an arc through three waypoints
 public:
  WaypointInterpolatorCircle() : WaypointInterpolator(WaypointInterpolatorType::圆弧曲线) {}
  Waypoints Generate(Waypoints&, int resolution, bool isForceY) const override;
  // Despite its name, returns false if the points are collinear.
  bool CheckPointsInSameLine(Vec3 p1, Vec3 p2, Vec3 p3) const;
};

class WaypointInterpolatorCubicHermitSpline final : public WaypointInterpolator {
 public:
  WaypointInterpolatorCubicHermitSpline() : WaypointInterpolator(WaypointInterpolatorType::三次插值样条曲线) {}
  Waypoints Generate(Waypoints&, int resolution, bool isForceY) const override;
};

class WaypointInterpolatorDeCasteljau final : public WaypointInterpolator {  // Bézier curves
 public:
  WaypointInterpolatorDeCasteljau() : WaypointInterpolator(WaypointInterpolatorType::贝塞尔曲线) {}
  Waypoints Generate(Waypoints&, int resolution, bool isForceY) const override;
};

class WaypointInterpolatorFactory {
 public:
  // Returns the interpolator for straight lines if the type is unknown.
  static const WaypointInterpolator& GetInterpolator(WaypointInterpolatorType);

 private:
  static const WaypointInterpolatorCubicHermitSpline cspline;
  static const WaypointInterpolatorLineal lineal;
  static const WaypointInterpolatorDeCasteljau decasteljau;
  static const WaypointInterpolatorCircle circle;
};

}  // namespace game
