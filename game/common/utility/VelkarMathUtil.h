#pragma once
#include "game/common/Common.h"

namespace game {

struct VelkarMathUtil {
  // Projects p onto the line through A and B. Returns the position on this line: 0 at A, 1 at B. If A and B are the
  // same point, the result isn't a finite number.
  static float PointToLine(Vec3 A, Vec3 B, Vec3 p) { return dot(p - A, B - A) / (B - A).lengthSquared(); }
};

}  // namespace game
