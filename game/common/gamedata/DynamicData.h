#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

// Values that change during a run. In memory, they are stored with a random offset, to make cheating harder.
class DynamicData {
 public:
  RECORD(DynamicData, RunTime, SetRunTime, RunDistance, SetRunDistance, RunScore, SetRunScore, UsePropTime,
         SetUsePropTime, Clear)
  static float RunTime();  // seconds
  static void SetRunTime(float);
  static float RunDistance();
  static void SetRunDistance(float);
  static float RunScore();
  static void SetRunScore(float);
  static float UsePropTime();  // total seconds of flying, magnet, shield and speed-up effects in campaign levels
  static void SetUsePropTime(float);
  static void Clear();
};

}  // namespace game
