#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

class DynamicData {  // the run's running values, held shifted by random offsets
 public:
  RECORD(DynamicData, RunTime, SetRunTime, RunDistance, SetRunDistance, RunScore, SetRunScore, UsePropTime,
         SetUsePropTime, Clear)
  static float RunTime();
  static void SetRunTime(float);
  static float RunDistance();
  static void SetRunDistance(float);
  static float RunScore();
  static void SetRunScore(float);
  static float UsePropTime();
  static void SetUsePropTime(float);
  static void Clear();
};

}  // namespace game
