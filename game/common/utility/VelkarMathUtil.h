#pragma once
#include "game/common/Common.h"

namespace game {

struct VelkarMathUtil {
  // Where p falls on the line from A to B: 0 at A, 1 at B. Not finite when they are the same point.
  static float PointToLine(Vec3 A, Vec3 B, Vec3 p) { return dot(p - A, B - A) / (B - A).lengthSquared(); }
};

}  // namespace game
