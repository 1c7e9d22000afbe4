// Turns a chunk's few authored waypoints into the dense ones that meshes and runners follow.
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

  // Gives the new waypoints, and notes in the authored ones where each span starts and how long the road is.
  // Only the curved kinds heed `isForceY`: every cross-section then keeps the world's up.
  virtual Waypoints Generate(Waypoints& waypoints, int resolution, bool isForceY) const;

  static void NormalizeTrackDistance(float distanceAbsolute, Waypoints& waypoints, Waypoints& interpolatedWaypoints);
  // The cross-section at a place; `lastT` is its share of the span's length, not clamped.
  static TrackWaypoint Interpolate(const Waypoints&, Vec3 pos, float& lastT, int startAtIndex);
  static TrackWaypoint Interpolate(const Waypoints&, Vec3 pos);
  static TrackWaypoint InterpolateFromTrackDistance(const Waypoints&, float trackDistance);  // 0 to 1
};

class WaypointInterpolatorLineal final : public WaypointInterpolator {  // straight spans, mitred corners
 public:
  WaypointInterpolatorLineal() : WaypointInterpolator(WaypointInterpolatorType::直线) {}
  Waypoints Generate(Waypoints&, int resolution, bool isForceY) const override;
};

class WaypointInterpolatorCircle final : public WaypointInterpolator {  // one arc through three waypoints
 public:
  WaypointInterpolatorCircle() : WaypointInterpolator(WaypointInterpolatorType::圆弧曲线) {}
  Waypoints Generate(Waypoints&, int resolution, bool isForceY) const override;
  bool CheckPointsInSameLine(Vec3 p1, Vec3 p2, Vec3 p3) const;  // true when they do span a circle
};

class WaypointInterpolatorCubicHermitSpline final : public WaypointInterpolator {
 public:
  WaypointInterpolatorCubicHermitSpline() : WaypointInterpolator(WaypointInterpolatorType::三次插值样条曲线) {}
  Waypoints Generate(Waypoints&, int resolution, bool isForceY) const override;
};

class WaypointInterpolatorDeCasteljau final : public WaypointInterpolator {  // Bezier curves
 public:
  WaypointInterpolatorDeCasteljau() : WaypointInterpolator(WaypointInterpolatorType::贝塞尔曲线) {}
  Waypoints Generate(Waypoints&, int resolution, bool isForceY) const override;
};

class WaypointInterpolatorFactory {
 public:
  static const WaypointInterpolator& GetInterpolator(WaypointInterpolatorType);  // unknown ones: straight

 private:
  static const WaypointInterpolatorCubicHermitSpline cspline;
  static const WaypointInterpolatorLineal lineal;
  static const WaypointInterpolatorDeCasteljau decasteljau;
  static const WaypointInterpolatorCircle circle;
};

}  // namespace game
