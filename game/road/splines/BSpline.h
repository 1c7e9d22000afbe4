#pragma once
#include <vector>

#include "game/road/Common.h"

namespace game {

// Returns a point on the uniform cubic B-spline between points i - 1 and i. Returns zero unless points i - 2 to i + 1
// exist.
Vec3 bSplinePoint(const std::vector<Vec3>& points, int i, float t);

// Returns the approximate length of a curve for t from 0 to 1, measured along `chords` straight lines.
template <class Curve> float curveLength(Curve&& at, int chords) {
  float length = 0;
  Vec3 last = at(0.f);
  for (int k = 1; k <= chords; ++k) {
    Vec3 next = at(float(k) / float(chords));
    length += distance(last, next);
    last = next;
  }
  return length;
}

}  // namespace game
