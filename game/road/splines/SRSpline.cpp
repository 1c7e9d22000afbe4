#include "game/road/splines/SRSpline.h"

#include "engine/core/Log.h"
#include "game/road/interpolation/RoadMath.h"
#include "game/road/splines/BSpline.h"

namespace game {

SRSplineFactory& SRSplineFactory::Instance() {
  static SRSplineFactory factory;
  return factory;
}
std::shared_ptr<ISRSpline> SRSplineFactory::GetInstance(SRSplineType type) const {
  if (type == SRSplineType::Hermit) return std::make_shared<SRHermiteSpline>();
  return std::make_shared<SRCubicBSpline>();
}

// Returns the index of the curve segment at `distance`, and the position within it, from 0 to 1.
static std::pair<int, float> spanAt(float distance, const std::vector<float>& lengths, int first, int last) {
  if (distance < 0) return {first, 0};
  for (int i = first; i <= last; ++i) {
    float span = lengths[size_t(i)];
    if (distance <= span) return {i, span > 0 ? distance / span : 0};
    distance -= span;
  }
  return {last, 1};
}

// ---- SRCubicBSpline ---------------------------------------------------------------------------------
void SRCubicBSpline::UpdatePoints(const std::vector<Ref<SceneObject>>& points) {
  if (points.empty()) return;
  pointPoses.resize(points.size());
  pointRots.resize(points.size());
  for (size_t i = 0; i < points.size(); ++i) {
    if (!points[i]) {
      engine::Log::warning("Some Error in points!");
      return;
    }
    pointPoses[i] = points[i]->localPosition();
    pointRots[i] = points[i]->localRotation();
  }
  segmentLens.assign(points.size(), 0);
  totalLength = 0;
  for (int i = 2; i + 1 < int(points.size()); ++i) totalLength += CalculateSegmentLength(i);
}

Vec3 SRCubicBSpline::GetPoint(int i, float t) const { return bSplinePoint(pointPoses, i, t); }
Quat SRCubicBSpline::GetPointRotation(int i, float t) const {
  if (i <= 0 || i >= int(pointRots.size()) - 1) return {};
  return lerp(pointRots[size_t(i) - 1], pointRots[size_t(i)], t);
}

float SRCubicBSpline::CalculateSegmentLength(int index) {
  if (index < 2) return -1;
  if (index >= int(segmentLens.size())) return -2;
  return segmentLens[size_t(index)] = curveLength([&](float t) { return GetPoint(index, t); }, lengthStep);
}

void SRCubicBSpline::GetPointAtDistance(float distance, Vec3& position, Quat& rotation) const {
  position = {};
  rotation = {};
  if (segmentLens.size() <= 2) return;
  auto [span, t] = spanAt(distance, segmentLens, 2, int(segmentLens.size()) - 2);
  position = GetPoint(span, t);
  rotation = GetPointRotation(span, t);
}

// ---- SRHermiteSpline --------------------------------------------------------------------------------
void SRHermiteSpline::UpdatePoints(const std::vector<Ref<SceneObject>>& points) {
  if (points.empty()) return;
  waypoints = points;
  segmentLens.assign(points.size(), 0);
  totalLength = 0;
  for (size_t i = 0; i + 1 < points.size(); ++i)
    totalLength += segmentLens[i] = curveLength([&](float t) { return GetPoint(int(i), t); }, lengthStep);
}

Vec3 SRHermiteSpline::GetPoint(int i, float t) const {
  if (i + 1 >= int(waypoints.size())) return waypoints.back()->position();
  SceneObject &from = *waypoints[size_t(i)], &to = *waypoints[size_t(i) + 1];
  Vec3 p0 = from.position(), p1 = to.position();
  if (t == 1) return p1;
  float length = distance(p0, p1);
  return RoadSystemMathUtils::CubicHermitSpline(p0, from.forward() * length, p1, to.forward() * length, t);
}
Quat SRHermiteSpline::GetPointRotation(int i, float t) const {
  if (i + 1 >= int(waypoints.size())) return waypoints.back()->rotation();
  return lerp(waypoints[size_t(i)]->rotation(), waypoints[size_t(i) + 1]->rotation(), t);
}

void SRHermiteSpline::GetPointAtDistance(float distance, Vec3& position, Quat& rotation) const {
  position = {};
  rotation = {};
  if (segmentLens.empty()) return;
  auto [span, t] = spanAt(distance, segmentLens, 0, std::max(int(segmentLens.size()) - 2, 0));
  position = GetPoint(span, t);
  rotation = GetPointRotation(span, t);
}

}  // namespace game
