/*
 * Checks how sparse authored waypoints become dense cross-sections, and the geometry helpers used
 * for roads. Most tests build a few waypoints, pass them through `interpolated` and compare
 * positions, directions and distances with values worked out by hand. Generating also writes
 * results back into the authored waypoints, so the input list has to be read after the call and
 * can't be shared between runs. The last two tests call the lookup and maths functions directly.
 */
#include "game/road/interpolation/RoadMath.h"
#include "tests/game/road/Roads.h"

namespace game {

using Kind = WaypointInterpolatorType;
// `w` is a non-const reference because Generate fills in `interpolatedStartAt` and the distances
// of the authored waypoints, which tests read afterwards. The 8 limits the spacing: a section of
// 20 gives 20 / 8 = 2.5, so it is cut into three steps of 6.6667.
static Waypoints interpolated(Waypoints& w, Kind kind, bool isForceY = false) {
  return WaypointInterpolatorFactory::GetInterpolator(kind).Generate(w, 8, isForceY);
}

// `expected` and `distances` need the same length, since one index reads both. The last distance
// is the length of the road and must not be 0, because the normalized distances are divided by it.
struct Spaced {
  Kind kind;
  std::vector<Vec3> authored, expected;
  std::vector<float> distances;
};

TEST(Interpolation, PlacesCrossSectionsAndMeasuresDistances) {
  const Vec3 end{0, 0, 20};
  // The Bézier numbers fit two inner control points halfway, at 10: for t = 1/3 that gives 10 *
  // 4/9 + 10 * 2/9 + 20 / 27 = 7.4074. The arc has radius 10 and steps of 45 degrees. Its
  // distances add up straight chords of 2 * 10 * sin(22.5°) = 7.6537, so the total is 30.6147 and
  // not the true arc length of 31.4159.
  const std::vector<Spaced> cases{
      {Kind::直线, {{}, end}, {{}, {0, 0, 6.6667f}, {0, 0, 13.3333f}, end}, {0, 6.6667f, 13.3333f, 20}},
      {Kind::三次插值样条曲线, {{}, end}, {{}, {0, 0, 6.6667f}, {0, 0, 13.3333f}, end}, {0, 6.6667f, 13.3333f, 20}},
      {Kind::贝塞尔曲线, {{}, end}, {{}, {0, 0, 7.4074f}, {0, 0, 12.5926f}, end}, {0, 7.4074f, 12.5926f, 20}},
      {Kind::圆弧曲线,
       {{-10, 0, 0}, {0, 0, 10}, {10, 0, 0}},
       {{-10, 0, 0}, {-7.0711f, 0, 7.0711f}, {0, 0, 10}, {7.0711f, 0, 7.0711f}, {10, 0, 0}},
       {0, 7.6537f, 15.3073f, 22.961f, 30.6147f}}};
  for (auto& c : cases) {
    SCOPED_TRACE(int(c.kind));
    Waypoints w;
    for (Vec3 p : c.authored) w.push_back(waypoint(p));
    Waypoints out = interpolated(w, c.kind);
    ASSERT_EQ(out.size(), c.expected.size());
    for (size_t i = 0; i < out.size(); ++i) {
      expectNear(out[i].position, c.expected[i]);
      EXPECT_NEAR(out[i].trackDistanceAbsolute, c.distances[i], 1e-3);
      EXPECT_NEAR(out[i].trackDistanceNormalized, c.distances[i] / c.distances.back(), 1e-3);
    }
    EXPECT_EQ(w[0].interpolatedStartAt, 0);
    EXPECT_NEAR(w.back().trackDistanceAbsolute, c.distances.back(), 1e-3);
  }
}

TEST(Interpolation, NearlyStraightArcHasNoGaps) {
  // A small bend means a huge circle. With 0.001 over a half chord of 50, the radius is about 2500
  // / 0.002 = 1,250,000, where neighbouring floats are 0.125 apart. Points computed from such a
  // distant centre could jump or bunch up.
  for (float bend : {1e-3f, 2e-3f, 0.01f, 0.05f, 0.2f, 1.f, 5.f}) {
    SCOPED_TRACE(bend);
    Waypoints w{waypoint({}), waypoint({bend, 0, 50}), waypoint({0, 0, 100})};
    Waypoints out = interpolated(w, Kind::圆弧曲线);
    ASSERT_GE(out.size(), 14u);
    ASSERT_LE(out.size(), 18u);
    for (size_t i = 1; i < out.size(); ++i) {
      EXPECT_NEAR(distance(out[i].position, out[i - 1].position), 7.2f, 1.2f) << i;
      // Even the largest bend stays above this limit: 5 over a half chord of 50 turns the ends by
      // about 11.4 degrees, and the cosine of that is 0.98.
      EXPECT_GT(out[i].forward().z, 0.97f) << i;
    }
    expectNear(out.back().position, {0, 0, 100});
    EXPECT_NEAR(w.back().trackDistanceAbsolute, 100, 1);
  }
}

TEST(Interpolation, StraightSectionsMitreRightAngle) {
  Waypoints w{waypoint({}), waypoint({0, 0, 20}, 90), waypoint({20, 0, 20}, 90)};
  Waypoints out = interpolated(w, Kind::直线);
  ASSERT_EQ(out.size(), 9u);
  // Distance 20 occurs at indexes 3, 4 and 5: the corner has three cross-sections, and the second
  // section starts at the last of them.
  EXPECT_EQ(w[1].interpolatedStartAt, 5);
  const float distances[]{0, 6.6667f, 13.3333f, 20, 20, 20, 26.6667f, 33.3333f, 40};
  for (size_t i = 0; i < 9; ++i) EXPECT_NEAR(out[i].trackDistanceAbsolute, distances[i], 1e-3) << i;
  expectNear(out[4].position, {0, 0, 20});
  expectNear(out[4].forward(), Vec3::right);
  EXPECT_NEAR(out[4].halfWidth, 2, 1e-3);
  expectNear(out[8].position, {20, 0, 20});
}

TEST(Interpolation, MitredCornerReachesIntersectionOfOuterEdges) {
  // The waypoint at the corner faces along the first section. Without mitring, the outer edges wouldn't meet there.
  Waypoints w{waypoint({}), waypoint({0, 0, 20}), waypoint({20, 0, 20}, 90)};
  Waypoints out = interpolated(w, Kind::直线);
  const TrackWaypoint& corner = out[4];
  // Widening must keep the corner centred, so the midpoint of both edges is still the position. A
  // full mitre of a right angle would be 2 * sqrt(2) = 2.83 wide on each side.
  expectNear(corner.positionRight() * 0.5f + corner.positionLeft() * 0.5f, corner.position);
  EXPECT_GT(corner.halfWidth, 2);
  // One NaN or infinity makes the whole sum non-finite, so a single check covers all three values.
  for (auto& o : out) EXPECT_TRUE(std::isfinite(o.position.x + o.halfWidth + o.trackDistanceAbsolute));
}

TEST(Interpolation, DegenerateRoadsGiveFiniteNumbers) {
  // Repeated points give sections without length or direction, and two equal points give a whole
  // road of length 0, a risky divisor for normalized distances. The last road climbs straight up,
  // parallel to the up axis.
  const std::vector<Waypoints> roads{{},
                                     {waypoint({})},
                                     {waypoint({}), waypoint({})},
                                     {waypoint({}), waypoint({}), waypoint({0, 0, 10})},
                                     {waypoint({}), waypoint({0, 0, 10}), waypoint({})},  // this road doubles back
                                     {waypoint({}), waypoint({0, 0, 10}), waypoint({0, 0, 10})},
                                     {waypoint({}), waypoint({0, 9, 0})}};
  for (size_t r = 0; r < roads.size(); ++r)
    for (int kind = 0; kind < 4; ++kind)
      for (bool isForceY : {false, true}) {
        // Each run takes its own copy, because generating changes the waypoints.
        Waypoints w = roads[r], out = interpolated(w, Kind(kind), isForceY);
        EXPECT_TRUE(w.size() >= 2 || out.empty());
        for (auto& o : out)
          EXPECT_TRUE(std::isfinite(o.position.length() + o.rotation.w + o.halfWidth + o.trackDistanceNormalized))
              << "road " << r << ", kind " << kind;
      }
}

TEST(Interpolation, CurvesBankUnlessTheUpAxisIsForced) {
  TrackWaypoint tilted = waypoint({0, 0, 20});
  tilted.rotation = Quat::fromEuler(0, 0, 20);
  for (Kind kind : {Kind::三次插值样条曲线, Kind::贝塞尔曲线}) {
    // Both ends have the same roll of 20 degrees, so the cross-section at index 1, between them,
    // should have it too.
    Waypoints w{tilted, tilted};
    w[0].position = {};
    expectNear(interpolated(w, kind)[1].normal(), tilted.normal());
    expectNear(interpolated(w, kind, true)[1].normal(), Vec3::up);
  }
}

TEST(Interpolation, FindsCrossSectionsByPositionAndDistance) {
  Waypoints w{waypoint({}), waypoint({0, 0, 10}), waypoint({0, 0, 20})};
  // These are set by hand because nothing is generated here. The first waypoint keeps its default
  // distance.
  w[1].trackDistanceNormalized = 0.5f;
  w[2].trackDistanceNormalized = 1;
  float t;
  expectNear(WaypointInterpolator::Interpolate(w, {3, 5, 12}, t, 0).position, {0, 0, 12});
  // The point is projected onto the road, so its x and y don't matter: z = 12 is 0.2 of the way
  // from 10 to 20. Behind the start, `t` isn't clamped and becomes -5 / 10, but the position stays
  // at the first waypoint.
  EXPECT_NEAR(t, 0.2f, 1e-5);
  expectNear(WaypointInterpolator::Interpolate(w, {0, 0, -5}, t, 0).position, {});
  EXPECT_NEAR(t, -0.5f, 1e-5);
  // No section starts at the last waypoint, so the result has half width 0 instead of the 2 that
  // all waypoints here have.
  EXPECT_EQ(WaypointInterpolator::Interpolate(w, {}, t, 2).halfWidth, 0);
  expectNear(WaypointInterpolator::InterpolateFromTrackDistance(w, 1.5f).position, {0, 0, 20});
  expectNear(WaypointInterpolator::InterpolateFromTrackDistance(w, 0.75f).position, {0, 0, 15});
}

TEST(RoadMath, ComputesCirclesProjectionsAndBlends) {
  expectNear(Triangle::Excenter({}, {2, 0, 0}, {0, 0, 2}), {1, 0, 1});
  EXPECT_NEAR(Triangle::CircumcircleRaduis({}, {2, 0, 0}, {0, 0, 2}), 1.4142f, 1e-4);
  // Points on one line have no circle through them. The result is then non-finite, which callers
  // can test for.
  EXPECT_FALSE(std::isfinite(Triangle::Excenter({}, {1, 0, 0}, {2, 0, 0}).x));
  EXPECT_FLOAT_EQ(MathUtils::ProjectPointToLineSegmentIgnoringYAndReturnT({}, {10, 5, 0}, {5, 100, 3}), 0.5f);
  // The arguments are point, normal and a point on the plane. The normal isn't normalized, so the
  // result is scaled by its length: (5 - 1) * 2 = 8.
  EXPECT_FLOAT_EQ(MathUtils::PointPlaneDistance({0, 5, 0}, {0, 2, 0}, {0, 1, 0}), 8);
  // Lerp extrapolates beyond 1, whereas the Bézier function below clamps its parameter to the end
  // of the curve. Blending colours cuts off fractions: 127.5 becomes 127.
  EXPECT_FLOAT_EQ(MathUtils::Lerp(2.f, 4.f, 1.5f), 5);
  EXPECT_EQ(MathUtils::Lerp(Colour8(0, 0, 0, 0), Colour8(255, 0, 0, 0), 0.5f).r, 127);
  expectNear(MathUtils::BezierDeCasteljau({}, {0, 0, 10}, {0, 0, 10}, {0, 0, 20}, 1.5f), {0, 0, 20});
}

}  // namespace game
