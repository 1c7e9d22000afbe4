#include "game/obstacles/movement/BaseSplineMoveAttribute.h"

#include "game/road/interpolation/RoadMath.h"
#include "game/road/splines/BSpline.h"

namespace game {

std::vector<Vec3> BaseSplineMoveAttribute::PathControlPointGenerator(const std::vector<Vec3>& path) {
  std::vector<Vec3> points(path.size() + 2);
  std::copy(path.begin(), path.end(), points.begin() + 1);
  size_t last = path.size();
  bool isClosed = points[1] == points[last];
  points[0] = isClosed ? points[last - 1] : 2 * points[1] - points[2];
  points[last + 1] = isClosed ? points[2] : 2 * points[last] - points[last - 1];
  return points;
}

Vec3 BaseSplineMoveAttribute::Interp(const std::vector<Vec3>& pts, float t) {
  size_t sections = pts.size() - 3;
  float way = t * float(sections);
  size_t i = std::min(size_t(way), sections - 1);
  Vec3 before = pts[i], from = pts[i + 1], to = pts[i + 2], behind = pts[i + 3];
  return RoadSystemMathUtils::CubicHermitSpline(from, 0.5f * (to - before), to, 0.5f * (behind - from), way - float(i));
}

static float measure(const std::vector<Vec3>& path, int chords) {
  if (path.size() < 2) return 0;
  auto points = BaseSplineMoveAttribute::PathControlPointGenerator(path);
  return curveLength([&](float t) { return BaseSplineMoveAttribute::Interp(points, t); }, chords);
}
float BaseSplineMoveAttribute::PathLength(const PathNodes& nodes, bool isClose) {
  std::vector<Vec3> path;
  for (auto& node : nodes) path.push_back(node->position());
  if (isClose && !path.empty()) path.push_back(Vec3(path.front()));
  return measure(path, 20 * int(nodes.size()));
}
float BaseSplineMoveAttribute::PathLength(Ref<SceneObject> path1, Ref<SceneObject> path2) {
  return measure({path1->position(), path2->position()}, 40);
}

}  // namespace game
