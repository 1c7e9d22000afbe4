// Geometry functions for the road, such as curves and projections.
#pragma once
#include "game/road/Common.h"

namespace game {

// Returns how many equal steps are needed to cover `length` if no step may be longer than `part`.
int stepCount(float length, int part);

class RoadSystemMathUtils {
 public:
  // `tangentP0` and `tangentP1` are control points, despite their names. `t` is clamped.
  static Vec3 BezierDeCasteljau(Vec3 p0, Vec3 tangentP0, Vec3 tangentP1, Vec3 p1, float t);
  static Vec3 CubicHermitSpline(Vec3 p0, Vec3 m0, Vec3 p1, Vec3 m1, float t);  // `t` isn't clamped
  // Projects `p` onto the line through `a` and `b`, seen from above. Returns the position on the line, which is 0 at
  // `a` and 1 at `b` and isn't clamped. Returns NaN if `a` and `b` have the same x and z.
  static float ProjectPointToLineSegmentIgnoringYAndReturnT(Vec3 a, Vec3 b, Vec3 p);
  // If `planeNormal` isn't normalised, the distance is multiplied by its length.
  static float PointPlaneDistance(Vec3 point, Vec3 planeNormal, Vec3 planePoint);
  static Vec3 Lerp(Vec3 from, Vec3 to, float t) { return from + (to - from) * t; }
  static Vec2 Lerp(Vec2 from, Vec2 to, float t) { return from + (to - from) * t; }
  static float Lerp(float from, float to, float t) { return (to - from) * t + from; }
  static Colour8 Lerp(Colour8 a, Colour8 b, float t);
};
using MathUtils = RoadSystemMathUtils;

struct Triangle {
  // Returns the centre of the circle through the points. Its coordinates aren't finite if the points are collinear.
  static Vec3 Excenter(Vec3 p1, Vec3 p2, Vec3 p3);
  static float CircumcircleRaduis(Vec3 p1, Vec3 p2, Vec3 p3);
};

}  // namespace game
