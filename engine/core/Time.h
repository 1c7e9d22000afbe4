// The game's time. Scaled time can run slower than real time, or stop.
#pragma once
#include "engine/core/Type.h"

namespace engine {

struct Time {
  RECORD(Time, now, delta, realNow, realDelta, scale, step, longestDelta, frames)
  static inline double now = 0;       // scaled seconds since the first frame
  static inline float delta = 0;      // scaled seconds since the last frame; in a fixed step, the length of the step
  static inline double realNow = 0;   // real seconds since the first frame, excluding time in the background
  static inline float realDelta = 0;  // real seconds since the last frame
  static inline float scale = 1;
  static inline float step = 0.02f;            // length of a fixed step in scaled seconds
  static inline float longestDelta = 1 / 3.f;  // real seconds; if a frame takes longer, the game ignores the excess
  static inline float unscaledDelta = 0;       // `delta` before scaling; use it instead of `delta / scale`
  static inline int frames = 0;                // number of frames since the start of the program
  // Set by the game. While this function returns true, a frame that takes more than 0.2 s, for example because the phone
  // is busy, counts as only 0.016 s. The game then continues where the player last saw it.
  static inline bool (*areStallsSkipped)() = nullptr;
};

}  // namespace engine
