#include "engine/core/Random.h"

namespace engine {

std::mt19937_64 Random::generator_{std::random_device{}()};

void Random::seed(uint64_t s) { generator_.seed(s); }
// These functions don't use std::uniform_int_distribution and the like, because those may return different numbers on
// different platforms, even with the same seed.
int Random::range(int low, int high) {
  return high <= low ? low : int(int64_t(low) + int64_t(generator_() % uint64_t(int64_t(high) - low)));
}
float Random::range(float low, float high) {
  return low + (high - low) * (float(generator_() >> 40) / float((1 << 24) - 1));
}
Vec3 Random::pointInSphere() {
  for (;;) {
    Vec3 v{range(-1.f, 1.f), range(-1.f, 1.f), range(-1.f, 1.f)};
    if (v.lengthSquared() <= 1) return v;
  }
}
Vec3 Random::pointOnSphere() {
  for (;;)
    if (Vec3 v = pointInSphere().normalized(); v.lengthSquared() > 0) return v;
}

}  // namespace engine
