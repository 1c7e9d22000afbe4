#pragma once
#include <vector>

#include "game/road/Common.h"

namespace game {

// The uniform cubic B-spline between points i - 1 and i; zero where there is none.
Vec3 bSplinePoint(const std::vector<Vec3>& points, int i, float t);

// The length of a curve over t from 0 to 1, by chords.
template <class Curve> float chordLength(Curve&& at, int chords) {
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
