// Interpolation with Hermite and Bézier curves. Each edge of the road has its own curve, and the waypoints are halfway
// between the two edges.
#include <numeric>

#include "game/road/interpolation/RoadMath.h"
#include "game/road/interpolation/WaypointInterpolator.h"

namespace game {
namespace {

// The two middle members depend on the curve: they are tangents for Hermite curves and control
// points for Bézier curves.
struct EdgeCurve {
  Vec3 from, fromControl, toControl, to;
  Vec3 (*curve)(Vec3, Vec3, Vec3, Vec3, float);
  Vec3 at(float u) const { return curve(from, fromControl, toControl, to, u); }
};

// The tangents are scaled by the distance between the waypoints because `u` runs from 0 to 1 over
// the whole span. The lambda reorders the arguments, since CubicHermitSpline takes each point
// followed by its tangent.
EdgeCurve hermite(Vec3 from, Vec3 to, Vec3 fromForward, Vec3 toForward, float chord) {
  auto point = [](Vec3 p0, Vec3 m0, Vec3 m1, Vec3 p1, float u) {
    return RoadSystemMathUtils::CubicHermitSpline(p0, m0, p1, m1, u);
  };
  return {from, fromForward * chord, toForward * chord, to, point};
}
// With a chord of 10 m, the control points are 5 m ahead of the start and 5 m before the end.
EdgeCurve bezier(Vec3 from, Vec3 to, Vec3 fromForward, Vec3 toForward, float chord) {
  return {from, from + fromForward * chord * 0.5f, to - toForward * chord * 0.5f, to,
          RoadSystemMathUtils::BezierDeCasteljau};
}
Quat hermiteRotation(Vec3 forward, Vec3 up) { return Quat::looking(forward, up); }
// On a vertical road, `isForceY` makes the forward and up vectors equal, and they then don't
// define a rotation.
Quat bezierRotation(Vec3 forward, Vec3 up) { return forward == up ? Quat() : Quat::looking(forward, up); }

struct Kind {
  decltype(&hermite) edge;
  decltype(&hermiteRotation) rotation;
};

// Each waypoint faces the one that follows it, so the curves are evaluated one step ahead. In the
// last span, the final pass looks beyond `b`. That does no harm because generate replaces this
// waypoint's rotation and reads the total length from its stored distance, not from `along`.
void fillSpan(Kind kind, const TrackWaypoint& a, const TrackWaypoint& b, int parts, int entries, bool isForceY,
              float& along, Waypoints& out) {
  float chord = distance(a.position, b.position), fraction = 1 / float(std::max(parts, 1));
  EdgeCurve left = kind.edge(a.positionLeft(), b.positionLeft(), a.forward(), b.forward(), chord);
  EdgeCurve right = kind.edge(a.positionRight(), b.positionRight(), a.forward(), b.forward(), chord);
  float widthStep = (b.halfWidth - a.halfWidth) * fraction, heightStep = (b.height - a.height) * fraction;
  Vec2 leftStep = (b.leftSegment - a.leftSegment) * fraction, rightStep = (b.rightSegment - a.rightSegment) * fraction;

  TrackWaypoint entry = a;  // the current waypoint; its shape changes in equal steps from `a` to `b`
  float u = 0;
  Quat lastRotation = a.rotation;
  for (int i = 0; i < entries; ++i) {
    float next = u + fraction;
    Vec3 nextLeft = left.at(next), nextRight = right.at(next), middle = nextLeft + (nextRight - nextLeft) * 0.5f;
    float length = distance(middle, entry.position);
    if (length > 0) {  // otherwise the previous rotation is kept
      Vec3 forward = (middle - entry.position) / length;
      // Without `isForceY`, up is perpendicular to the line between the two edges, so the road
      // banks with them.
      Vec3 up = isForceY ? Vec3::up : cross(forward, (nextRight - nextLeft).normalized());
      lastRotation = kind.rotation(forward, up);
    }
    TrackWaypoint& o = out.emplace_back(TrackWaypoint::mixed(a, b, u));
    o.position = entry.position;
    o.rotation = lastRotation;
    o.halfWidth = entry.halfWidth;
    o.height = entry.height;
    o.leftSegment = entry.leftSegment;
    o.rightSegment = entry.rightSegment;
    o.trackDistanceAbsolute = along;

    along += length;
    entry.position = middle;
    entry.halfWidth += widthStep;
    entry.height += heightStep;
    entry.leftSegment += leftStep;
    entry.rightSegment += rightStep;
    u = next;
  }
}

Waypoints generate(Kind kind, Waypoints& w, int resolution, bool isForceY) {
  if (w.size() < 2) return {};
  std::vector<int> parts;
  // The steps are counted along the straight line between two waypoints, so they become longer
  // where the curve bends strongly.
  for (size_t k = 0; k + 1 < w.size(); ++k)
    parts.push_back(stepCount(distance(w[k].position, w[k + 1].position), resolution));

  Waypoints out;
  // The sum starts at 1 for the final waypoint. With 4 and 6 parts, there are 11 entries, and the
  // second span starts at index 4.
  out.reserve(size_t(std::accumulate(parts.begin(), parts.end(), 1)));
  float along = 0;
  for (size_t k = 0; k < parts.size(); ++k) {
    w[k].interpolatedStartAt = int(out.size());
    int entries = k + 1 == parts.size() ? parts[k] + 1 : parts[k];
    fillSpan(kind, w[k], w[k + 1], parts[k], entries, isForceY, along, out);
  }
  WaypointInterpolator::NormalizeTrackDistance(out.back().trackDistanceAbsolute, w, out);
  // Brings back the stored rotations at both ends. The copies are made after
  // NormalizeTrackDistance because it can change `w`.
  out.front() = w.front();
  out.back() = w.back();
  return out;
}

}  // namespace

Waypoints WaypointInterpolatorCubicHermitSpline::Generate(Waypoints& w, int resolution, bool isForceY) const {
  return generate({hermite, hermiteRotation}, w, resolution, isForceY);
}
Waypoints WaypointInterpolatorDeCasteljau::Generate(Waypoints& w, int resolution, bool isForceY) const {
  return generate({bezier, bezierRotation}, w, resolution, isForceY);
}

}  // namespace game
