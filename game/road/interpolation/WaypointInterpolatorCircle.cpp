/*
 * Places waypoints on the circular arc through exactly three stored waypoints. The points must
 * form a triangle, otherwise the result is empty and the stored waypoints stay unchanged. Each of
 * the two spans is divided into its own number of steps, and the distance along the road carries
 * on from the first span to the second.
 */
#include "game/road/interpolation/RoadMath.h"
#include "game/road/interpolation/WaypointInterpolator.h"

namespace game {

bool WaypointInterpolatorCircle::CheckPointsInSameLine(Vec3 p1, Vec3 p2, Vec3 p3) const {
  if (p1 == p2 || p2 == p3 || p1 == p3) return false;
  Vec3 toThirdPoint = (p3 - p1).normalized(), toSecondPoint = (p2 - p1).normalized();
  return !(toThirdPoint == toSecondPoint || toThirdPoint == -toSecondPoint);
}

Waypoints WaypointInterpolatorCircle::Generate(Waypoints& w, int resolution, bool) const {
  if (w.size() != 3 || !CheckPointsInSameLine(w[0].position, w[1].position, w[2].position)) return {};
  Vec3 centre = Triangle::Excenter(w[0].position, w[1].position, w[2].position);
  float radius = distance(centre, w[0].position);
  constexpr float largest = 10000;  // larger arcs are replaced by straight lines
  // The negated comparison also chooses straight lines if the radius is NaN.
  bool isStraight = !(radius < largest);

  int parts[2];
  for (size_t i = 0; i < 2; ++i) {
    Vec3 from = w[i].position, to = w[i + 1].position;
    float length = isStraight ? distance(from, to) : radius * (angle(from - centre, to - centre) * radiansPerDegree);
    parts[i] = stepCount(length, resolution);
  }
  Waypoints out;
  out.reserve(size_t(parts[0] + parts[1] + 1));

  float along = 0;
  for (size_t i = 0; i < 2; ++i) {
    TrackWaypoint &from = w[i], &to = w[i + 1];
    from.interpolatedStartAt = int(out.size());
    float fraction = 1 / float(std::max(parts[i], 1)), s = 0;
    Vec3 place = from.position;
    // The first span leaves out its end because the second span starts there. With 4 and 6 parts,
    // they add 4 and 7 entries.
    for (int entries = i == 1 ? parts[i] + 1 : parts[i]; entries > 0; --entries) {
      TrackWaypoint entry = TrackWaypoint::mixed(from, to, s);
      entry.position = place;
      if (!out.empty()) entry.rotation = Quat::looking(place - out.back().position);
      entry.trackDistanceAbsolute = along;
      out.push_back(entry);
      s += fraction;
      // Scaling the interpolated radius back to its full length keeps the point on the arc. The
      // steps aren't exactly equal, so `along` adds up measured distances.
      Vec3 next = isStraight ? lerp(from.position, to.position, s)
                             : centre + lerp(from.position - centre, to.position - centre, s).normalized() * radius;
      along += distance(place, next);
      place = next;
    }
  }

  NormalizeTrackDistance(out.back().trackDistanceAbsolute, w, out);
  out.front() = w[0];
  out.back() = w[2];
  if (out.size() > 1) {
    out.front().rotation = Quat::looking(out[1].position - out[0].position);
    out.back().rotation = Quat::looking(out.back().position - out[out.size() - 2].position);
  }
  return out;
}

}  // namespace game
