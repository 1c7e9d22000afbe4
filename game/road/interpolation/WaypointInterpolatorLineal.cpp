/*
 * Builds a road from straight spans. Generate classifies each waypoint between the ends as a left
 * turn, a right turn or no turn, and buildSpans then shifts the start of a span after a turn so
 * that the road pivots on its inner edge. At a turn, the end of the previous span and a wider
 * cross-section from buildCorner are inserted before the steps of the next span. `turns[k]`
 * describes the joint between `spans[k - 1]` and `spans[k]`, so the two vectors must keep this
 * numbering.
 */
#include "game/road/interpolation/RoadMath.h"
#include "game/road/interpolation/WaypointInterpolator.h"

namespace game {
namespace {

enum class Turn { None, Left, Right };

struct Span {
  TrackWaypoint from, to;
};

Vec3 innerEdge(Turn turn, const TrackWaypoint& w) { return turn == Turn::Right ? w.positionRight() : w.positionLeft(); }
Vec3 outerEdge(Turn turn, const TrackWaypoint& w) { return turn == Turn::Right ? w.positionLeft() : w.positionRight(); }

// The tangent points to the right, so its dot product with the new direction is positive for a
// right turn. With the tangent (1, 0, 0) and the direction (0.6, 0, 0.8), it is 0.6.
Turn turnAt(const Waypoints& w, size_t k) {  // `k` must not be the first or last waypoint
  float d = dot(w[k - 1].tangent(), (w[k + 1].position - w[k].position).normalized());
  return d == 0 ? Turn::None : d > 0 ? Turn::Right : Turn::Left;
}

// Copies the shape and colours of a cross-section, but not its position and rotation.
TrackWaypoint copyProfile(const TrackWaypoint& w) {
  TrackWaypoint p = TrackWaypoint::zero();
  p.halfWidth = w.halfWidth;
  p.height = w.height;
  p.leftSegment = w.leftSegment;
  p.rightSegment = w.rightSegment;
  p.trackColor = w.trackColor;
  p.sidewallColor = w.sidewallColor;
  p.dontTrackCamera = w.dontTrackCamera;
  return p;
}

// Returns the spans between the waypoints. After a turn, both ends of a span face in the direction of the inner edge.
std::vector<Span> buildSpans(const Waypoints& w, const std::vector<Turn>& turns) {
  std::vector<Span> spans(w.size() - 1);
  spans[0] = {w[0], w[1]};
  for (size_t k = 1; k < spans.size(); ++k) {
    auto& [from, to] = spans[k];
    if (turns[k] == Turn::None) {
      from = spans[k - 1].to;
    } else {
      Vec3 edge = innerEdge(turns[k], w[k]);
      from = copyProfile(w[k]);
      // The rotation must be set before `tangent` is called below. The centre is then half a road
      // width from the inner edge at the new angle, so it can differ from the stored position.
      from.rotation = Quat::looking(innerEdge(turns[k], w[k + 1]) - edge);
      Vec3 inwards = from.tangent() * w[k].halfWidth;
      from.position = turns[k] == Turn::Right ? edge - inwards : edge + inwards;
    }
    to = copyProfile(w[k + 1]);
    to.rotation = from.rotation;
    to.position = w[k + 1].position;
  }
  return spans;
}

// Returns the cross-section at a corner. It reaches from the inner corner to the point where the outer edges of both
// spans meet.
TrackWaypoint buildCorner(Turn turn, const TrackWaypoint& authored, const Span& before, const Span& after) {
  // `theta` is the angle inside the corner, which is 180 degrees for a straight road. For a
  // right-angled turn of a road 4 m wide, `gap` is about 5.66 m and `sine` about 0.707, so the
  // outer edge is extended by 4 m. The corner's half width becomes about 2.83 m instead of 2 m.
  float theta = angle(innerEdge(turn, before.from) - innerEdge(turn, before.to),
                      innerEdge(turn, after.to) - innerEdge(turn, after.from));
  float gap = distance(outerEdge(turn, before.to), outerEdge(turn, after.from));
  float sine = std::sin(theta * 0.5f * radiansPerDegree);
  float mitre = sine > 1e-5f ? gap * 0.5f / sine : 0;  // if the road doubles back, the outer edges never meet
  Vec3 apex = outerEdge(turn, before.to) + before.to.forward() * mitre, inner = innerEdge(turn, after.from);

  TrackWaypoint corner = copyProfile(authored);
  corner.rotation = slerp(before.to.rotation, after.from.rotation, 0.5f);
  corner.position = (apex + inner) / 2;
  corner.halfWidth = distance(apex, inner) * 0.5f;
  return corner;
}

}  // namespace

Waypoints WaypointInterpolatorLineal::Generate(Waypoints& w, int resolution, bool) const {
  if (w.size() < 2) return {};
  std::vector<Turn> turns(w.size(), Turn::None);
  for (size_t k = 1; k + 1 < w.size(); ++k) turns[k] = turnAt(w, k);
  std::vector<Span> spans = buildSpans(w, turns);

  int count = 1;
  for (auto& s : spans) count += stepCount(distance(s.from.position, s.to.position), resolution);
  for (Turn t : turns) count += t == Turn::None ? 0 : 2;
  Waypoints out;
  out.reserve(size_t(count));

  float along = 0;
  for (size_t k = 0; k < spans.size(); ++k) {
    auto& [from, to] = spans[k];
    // The first and last elements of `turns` stay None, so `spans[k - 1]` exists here.
    if (turns[k] != Turn::None) {
      out.push_back(spans[k - 1].to);
      out.back().trackDistanceAbsolute = along;
      out.push_back(buildCorner(turns[k], w[k], spans[k - 1], spans[k]));
      out.back().trackDistanceAbsolute = along;
      along += distance(out.back().position, from.position);
    }
    Vec3 way = to.position - from.position;
    int parts = stepCount(way.length(), resolution);
    float fraction = 1 / float(std::max(parts, 1));
    Vec3 step = way / float(std::max(parts, 1)), place = from.position;
    float stepLength = step.length(), t = 0;
    // Set after the corner has been added, so the index refers to the first waypoint of the span
    // itself.
    w[k].interpolatedStartAt = int(out.size());
    int entries = k + 1 == spans.size() ? parts + 1 : parts;
    for (int i = 0; i < entries; ++i) {
      TrackWaypoint& entry = out.emplace_back(TrackWaypoint::mixed(from, to, t));
      entry.rotation = slerp(from.rotation, to.rotation, t);
      entry.position = place;
      entry.trackDistanceAbsolute = along;
      place += step;
      along += stepLength;
      t += fraction;
    }
  }

  float total = out.back().trackDistanceAbsolute;
  NormalizeTrackDistance(total, w, out);
  out.front() = w.front();
  // This copy was made before the distances were known, so they have to be set again.
  out.back() = spans.back().to;
  out.back().trackDistanceNormalized = 1;
  out.back().trackDistanceAbsolute = total;
  return out;
}

}  // namespace game
