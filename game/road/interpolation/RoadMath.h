// Small geometry of the road: curve points, projections, blends that are not clamped.
#pragma once
#include "game/road/Common.h"

namespace game {

// Into how many parts of about `part` a length falls, rounded up; 0 for no length.
int stepsOver(float length, int part);

class RoadSystemMathUtils {
 public:
  // The two middle ones are control points, not directions; t is clamped.
  static Vec3 BezierDeCasteljau(Vec3 p0, Vec3 tangentP0, Vec3 tangentP1, Vec3 p1, float t);
  static Vec3 CubicHermitSpline(Vec3 p0, Vec3 m0, Vec3 p1, Vec3 m1, float t);  // t is not clamped
  // 0 at a, 1 at b, not clamped; not a number when they share x and z.
  static float ProjectPointToLineSegmentIgnoringYAndReturnT(Vec3 a, Vec3 b, Vec3 p);
  // Scaled by the normal's length.
  static float PointPlaneDistance(Vec3 point, Vec3 planeNormal, Vec3 planePoint);
  static Vec3 Lerp(Vec3 from, Vec3 to, float t) { return from + (to - from) * t; }
  static Vec2 Lerp(Vec2 from, Vec2 to, float t) { return from + (to - from) * t; }
  static float Lerp(float from, float to, float t) { return (to - from) * t + from; }
  static Colour8 Lerp(Colour8 a, Colour8 b, float t);
};
using MathUtils = RoadSystemMathUtils;

struct Triangle {
  // The centre of the circle through them; not finite if they lie on one line.
  static Vec3 Excenter(Vec3 p1, Vec3 p2, Vec3 p3);
  static float CircumcircleRaduis(Vec3 p1, Vec3 p2, Vec3 p3);
};

}  // namespace game
