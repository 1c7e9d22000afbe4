// The times that everything in the game goes by.
#pragma once
#include "engine/core/Type.h"

namespace engine {

struct Time {
  RECORD(Time, now, delta, realNow, realDelta, scale, step, longestDelta, frames)
  static inline double now = 0;   // scaled seconds since the program began
  static inline float delta = 0;  // scaled; within a fixed step, the step
  static inline double realNow = 0;
  static inline float realDelta = 0;  // unscaled: never divide `delta` by `scale`
  static inline float scale = 1;
  static inline float step = 0.02f;            // seconds of a fixed step
  static inline float longestDelta = 1 / 3.f;  // a longer frame counts as this
  static inline int frames = 0;
};

}  // namespace engine
