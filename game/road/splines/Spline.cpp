#include "game/road/splines/Spline.h"

#include "engine/core/Program.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/road/splines/BSpline.h"

namespace game {

REGISTER(SplineTrackInfo)
REGISTER(Spline)

void Spline::onLateFrame() {
  if (Program::isPlaying || nodes.size() < 2) return;
  Init();
  for (size_t i = 1; i < point.size(); ++i) SceneView::Line(point[i - 1], point[i], Colour::red);
  for (auto& node : nodes) SceneView::Sphere(node->matrix(), 0.5f, Colour::green);
}

void Spline::Init() {
  std::vector<Vec3> places;
  for (auto& node : nodes) places.push_back(node->position());
  Reset(std::move(places));
}

void Spline::Reset(std::vector<Vec3> points) {
  point = std::move(points);
  length.assign(point.size(), 0);
  lengthTotal = 0;
  for (size_t k = 1; k < point.size(); ++k) lengthTotal += length[k] = distance(point[k - 1], point[k]);
}

SplineTrackInfo Spline::GetPointAtLineDistance(float d) const {
  if (point.empty()) return {};
  size_t i = 0;
  float s = length[0];
  while (s < d && i + 1 < point.size()) s += length[++i];
  if (i == 0) return {point[0], 0, 0};
  float delta = length[i] - (s - d);
  return {point[i - 1] + (point[i] - point[i - 1]).normalized() * delta, int(i) - 1, delta};
}

Quat Spline::GetQuaternionAtDistance(float distance) const {
  if (nodes.size() < 2 || length.size() != nodes.size()) return nodes.empty() ? Quat() : nodes[0]->rotation();
  float d = std::min(distance, lengthTotal), s = 0;
  size_t i = 0;
  while (d > s && i + 2 < nodes.size()) s += length[++i];
  float t = length[i + 1] > 0 ? 1 - (s - d) / length[i + 1] : 1;
  return lerp(nodes[i]->rotation(), nodes[i + 1]->rotation(), t);
}

Vec3 Spline::GetForward(float distance, float totalLen) const {
  Vec3 here = GetPointAtDistance(distance).position;
  Vec3 ahead = GetPointAtDistance(std::min(distance * 1.1f, totalLen)).position;
  return here == ahead ? Vec3::zero : (ahead - here).normalized();
}

// ---- B-spline ---------------------------------------------------------------------------------------
Vec3 bSplinePoint(const std::vector<Vec3>& p, int i, float t) {
  if (p.size() < 4 || i < 2 || i + 1 >= int(p.size())) return {};
  float t2 = t * t, t3 = t2 * t, r = 1 - t;
  auto k = size_t(i);
  return p[k - 2] * (r * r * r / 6) + p[k - 1] * ((3 * t3 - 6 * t2 + 4) / 6) +
         p[k] * ((-3 * t3 + 3 * t2 + 3 * t + 1) / 6) + p[k + 1] * (t3 / 6);
}

Vec3 Spline::GetPoint(int i, float t) const { return bSplinePoint(point, i, t); }

float Spline::CalculateLengthInSegment(int index) {
  if (index < 2) return -1;
  if (index >= int(point.size())) return -2;
  return length[size_t(index)] = curveLength([&](float t) { return GetPoint(index, t); }, 10);
}

void Spline::CalculateLength() {
  lengthTotal = 0;
  for (int i = 2; i + 1 < int(point.size()); ++i) lengthTotal += CalculateLengthInSegment(i);
}

Vec3 Spline::GetPointAtCurveDistance(float distance, int& outside) const {
  outside = distance < 0 ? 0 : -1;
  if (distance < 0) return GetPoint(2, 0);
  for (int i = 2; i + 1 < int(point.size()); ++i) {
    float span = length[size_t(i)];
    if (distance <= span) return GetPoint(i, span > 0 ? distance / span : 0);
    distance -= span;
  }
  outside = 1;
  return GetPoint(int(point.size()) - 2, 1);
}

}  // namespace game
