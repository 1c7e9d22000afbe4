#pragma once
#include <cstdint>

namespace game {

// The Park-Miller random number generator. The same seed always produces the same numbers.
class RandomGenerator {
 public:
  static constexpr uint64_t A = 16807, M = 2147483647;
  uint64_t originalSeed = 0, seed = 0;

  void Init(int32_t value) { originalSeed = seed = uint64_t(int64_t(value)); }
  void Reset() { seed = originalSeed; }
  uint64_t NextRandom() { return seed = seed * A % M; }
  int randomSeed() { return int32_t(NextRandom()); }
  int valueInt() { return int32_t(NextRandom()); }
  float value() { return float(double(NextRandom()) / 2147483647.0); }  // from 0 to 1, inclusive
  float Range(float min, float max) { return (max - min) * value() + min; }
  int Range(int min, int max) { return min + int(float(max - min) * value()); }
};

}  // namespace game
