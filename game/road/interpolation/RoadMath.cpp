/*
 * Provides stateless formulas for curves, projections, colours and circles through three points.
 * Most of them leave unusual input to the caller, so degenerate points lead to a division by 0.
 */
#include "game/road/interpolation/RoadMath.h"

namespace game {

// Rounds up: a length of 10 with `part` 3 gives 4 steps of 2.5. A `part` below 1 counts as 1, and
// a length of 0 gives 0 steps.
int stepCount(float length, int part) { return int(std::ceil(length / float(std::max(part, 1)))); }

Vec3 RoadSystemMathUtils::BezierDeCasteljau(Vec3 p0, Vec3 tangentP0, Vec3 tangentP1, Vec3 p1, float t) {
  Vec3 q0 = lerp(p0, tangentP0, t), q1 = lerp(tangentP0, tangentP1, t), q2 = lerp(tangentP1, p1, t);
  return lerp(lerp(q0, q1, t), lerp(q1, q2, t), t);
}

Vec3 RoadSystemMathUtils::CubicHermitSpline(Vec3 p0, Vec3 m0, Vec3 p1, Vec3 m1, float t) {
  float t2 = t * t, t3 = t2 * t;
  // The weights of `p0` and `p1` add up to 1, while `m0` and `m1` only bend the curve. At t = 0.5
  // the weights are 0.5, 0.125, 0.5 and -0.125, in the order of the parameters.
  return (2 * t3 - 3 * t2 + 1) * p0 + (t3 - 2 * t2 + t) * m0 + (3 * t2 - 2 * t3) * p1 + (t3 - t2) * m1;
}

float RoadSystemMathUtils::ProjectPointToLineSegmentIgnoringYAndReturnT(Vec3 a, Vec3 b, Vec3 p) {
  Vec3 d = b - a, e = p - a;
  return (d.x * e.x + d.z * e.z) / (d.x * d.x + d.z * d.z);
}

float RoadSystemMathUtils::PointPlaneDistance(Vec3 point, Vec3 planeNormal, Vec3 planePoint) {
  // The result is signed and positive on the side the normal points to. For a plane at height 2
  // with its normal upwards, a point at height 5 gives -2 + 5 = 3.
  return dot(-planeNormal, planePoint) + dot(point, planeNormal);
}

Colour8 RoadSystemMathUtils::Lerp(Colour8 a, Colour8 b, float t) {
  // Fractions are cut off, not rounded: halfway from 0 to 255 is 127. `t` has to stay between 0
  // and 1, because the result isn't clamped before it becomes 8 bits.
  auto mixed = [t](int from, int to) { return uint8_t(int(float(to - from) * t + float(from))); };
  return {mixed(a.r, b.r), mixed(a.g, b.g), mixed(a.b, b.b), mixed(a.a, b.a)};
}

Vec3 Triangle::Excenter(Vec3 p1, Vec3 p2, Vec3 p3) {
  Vec3 a = p3 - p2, b = p1 - p3, c = p2 - p1;
  float s = 2 * cross(c, a).lengthSquared();
  // These are the weights of the three corners. In a triangle with its right angle at `p1`,
  // `alpha` is 0 and the others are 0.5, so the centre is the middle of the longest side.
  float alpha = -a.lengthSquared() * dot(c, b) / s, beta = -b.lengthSquared() * dot(c, a) / s,
        gamma = -c.lengthSquared() * dot(b, a) / s;
  return alpha * p1 + beta * p2 + gamma * p3;
}

float Triangle::CircumcircleRaduis(Vec3 p1, Vec3 p2, Vec3 p3) {
  float area = cross(p2 - p1, p3 - p1).length() / 2;
  // Product of the sides divided by four times the area: sides 3, 4 and 5 give 60 / 24 = 2.5.
  return distance(p1, p2) * distance(p2, p3) * distance(p3, p1) / (4 * area);
}

}  // namespace game
