// Measures the length of spline paths, using a uniform Catmull-Rom curve.
#pragma once
#include "game/obstacles/movement/PathNodes.h"

namespace game {

struct BaseSplineMoveAttribute {
  static std::vector<Vec3> PathControlPointGenerator(const std::vector<Vec3>& path);  // needs at least two points
  static Vec3 Interp(const std::vector<Vec3>& pts, float t);  // `t` is the position on the curve, from 0 to 1
  static float PathLength(const PathNodes& path, bool isClose);
  static float PathLength(Ref<SceneObject> path1, Ref<SceneObject> path2);
};

}  // namespace game
