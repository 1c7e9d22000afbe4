// Generates all random numbers that affect the game. The same seed always produces the same numbers.
#pragma once
#include <cstdint>
#include <random>

#include "engine/core/Math.h"

namespace engine {

class Random {
 public:
  static void seed(uint64_t);
  static int range(int low, int high);        // excludes `high`; returns `low` if the range is empty
  static float range(float low, float high);  // includes both ends
  static float value() { return range(0.f, 1.f); }
  static bool chance(float probability) { return value() < probability; }
  // Return a random point inside or on the unit sphere.
  static Vec3 pointInSphere();
  static Vec3 pointOnSphere();
  template <class List> static void shuffle(List& list) {
    for (int i = int(list.size()) - 1; i > 0; --i) std::swap(list[size_t(i)], list[size_t(range(0, i + 1))]);
  }

 private:
  static std::mt19937_64 generator_;
};

}  // namespace engine
