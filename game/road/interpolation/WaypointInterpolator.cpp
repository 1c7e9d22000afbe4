/*
 * Selects the interpolator for a curve type and finds cross-sections between existing waypoints,
 * either by position or by distance along the track. `NormalizeTrackDistance` has to run before a
 * lookup by distance, because that lookup compares the normalised values. Lookups that find no
 * span return `TrackWaypoint::zero()`.
 */
#include "game/road/interpolation/WaypointInterpolator.h"

#include "game/road/interpolation/RoadMath.h"

namespace game {

const WaypointInterpolatorCubicHermitSpline WaypointInterpolatorFactory::cspline;
const WaypointInterpolatorLineal WaypointInterpolatorFactory::lineal;
const WaypointInterpolatorDeCasteljau WaypointInterpolatorFactory::decasteljau;
const WaypointInterpolatorCircle WaypointInterpolatorFactory::circle;

// The returned reference points to a shared static object, so callers don't own it. Types without
// a case of their own get the linear interpolator.
const WaypointInterpolator& WaypointInterpolatorFactory::GetInterpolator(WaypointInterpolatorType type) {
  switch (type) {
    case WaypointInterpolatorType::三次插值样条曲线: return cspline;
    case WaypointInterpolatorType::贝塞尔曲线: return decasteljau;
    case WaypointInterpolatorType::圆弧曲线: return circle;
    default: return lineal;
  }
}

Waypoints WaypointInterpolator::Generate(Waypoints&, int, bool) const { return {}; }

void WaypointInterpolator::NormalizeTrackDistance(float total, Waypoints& waypoints, Waypoints& interpolated) {
  // Written as a negation so that a NaN total is rejected along with 0 and negative ones. In these
  // cases both lists stay unchanged.
  if (!(total > 0) || waypoints.size() < 2 || interpolated.size() < 2) return;
  float fraction = 1 / total;
  for (Waypoints* list : {&interpolated, &waypoints}) {
    for (auto& w : *list) w.trackDistanceNormalized = w.trackDistanceAbsolute * fraction;
    // Sets the ends exactly, so that rounding can't leave a gap at 0 or 1 for
    // `InterpolateFromTrackDistance`. With a total of 50, a waypoint at 20 gets 0.4.
    list->front().trackDistanceNormalized = list->front().trackDistanceAbsolute = 0;
    list->back().trackDistanceNormalized = 1;
    list->back().trackDistanceAbsolute = total;
  }
}

// ---- Finding cross-sections between two waypoints --------------------------------------------------
static TrackWaypoint between(const TrackWaypoint& a, const TrackWaypoint& b, float u) {
  // `mixed` supplies the fields that aren't overwritten below.
  TrackWaypoint w = TrackWaypoint::mixed(a, b, u);
  w.position = lerp(a.position, b.position, u);
  w.rotation = lerp(a.rotation, b.rotation, u);
  w.trackDistanceNormalized = lerp(a.trackDistanceNormalized, b.trackDistanceNormalized, u);
  w.trackDistanceAbsolute = lerp(a.trackDistanceAbsolute, b.trackDistanceAbsolute, u);
  return w;
}

TrackWaypoint WaypointInterpolator::Interpolate(const Waypoints& w, Vec3 pos, float& lastT, int startAtIndex) {
  lastT = 0;
  // The cast comes before the subtraction, so an empty list gives -1 spans instead of a huge
  // unsigned number.
  int spans = int(w.size()) - 1;
  for (int i = std::max(startAtIndex, 0); i < spans; ++i) {
    auto &a = w[size_t(i)], &b = w[size_t(i) + 1];
    float t = MathUtils::ProjectPointToLineSegmentIgnoringYAndReturnT(a.position, b.position, pos);
    // The first span that `pos` hasn't passed wins, and the last span takes whatever remains. With
    // waypoints at x = 0, 10 and 20 and `pos` at 13, the first span gives 1.3 and is skipped, and
    // the second gives 0.3. Where a road doubles back, `startAtIndex` keeps earlier spans from
    // matching.
    if (!(t <= 1) && i < spans - 1) continue;  // `pos` is beyond this span, or the length of the span is 0
    lastT = std::isfinite(t) ? t : 0;
    // Only the returned waypoint is clamped. `lastT` can be below 0 or above 1, which tells the
    // caller that `pos` lies outside the span.
    return between(a, b, clamp01(lastT));
  }
  return TrackWaypoint::zero();
}
TrackWaypoint WaypointInterpolator::Interpolate(const Waypoints& w, Vec3 pos) {
  float t;
  return Interpolate(w, pos, t, 0);
}

TrackWaypoint WaypointInterpolator::InterpolateFromTrackDistance(const Waypoints& w, float trackDistance) {
  // `trackDistance` is a fraction of the track, not a length.
  float d = clamp01(trackDistance);
  for (size_t i = 0; i + 1 < w.size(); ++i) {
    float from = w[i].trackDistanceNormalized, to = w[i + 1].trackDistanceNormalized;
    // With normalised distances 0, 0.4 and 1, the value 0.7 falls halfway into the second span. A
    // value exactly on a waypoint matches the span that ends there, as the earlier span is tested
    // first.
    if (from <= d && d <= to) return between(w[i], w[i + 1], inverseLerp(from, to, d));
  }
  return TrackWaypoint::zero();
}

}  // namespace game
