// The uniform Catmull-Rom curve by which spline paths are measured.
#pragma once
#include "game/obstacles/movement/PathNodes.h"

namespace game {

struct BaseSplineMoveAttribute {
  static std::vector<Vec3> PathControlPointGenerator(const std::vector<Vec3>& path);  // two or more points
  static Vec3 Interp(const std::vector<Vec3>& pts, float t);                          // t: share of its sections
  static float PathLength(const PathNodes& path, bool isClose);
  static float PathLength(Ref<SceneObject> path1, Ref<SceneObject> path2);
};

}  // namespace game
