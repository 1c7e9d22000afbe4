#include "game/common/gamedata/DynamicData.h"

#include "engine/core/Random.h"

namespace game {

REGISTER(DynamicData)

namespace {
struct Masked {
  int random = engine::Random::range(30, 1000);
  float value = float(-random);
  float get() const { return value + float(random); }
  void set(float v) { value = v - float(random); }
};
struct Values {
  Masked runTime, runDistance, runScore, usePropTime;
};
Values& values() {
  static Values v;
  return v;
}
}  // namespace

float DynamicData::RunTime() { return values().runTime.get(); }
void DynamicData::SetRunTime(float v) { values().runTime.set(v); }
float DynamicData::RunDistance() { return values().runDistance.get(); }
void DynamicData::SetRunDistance(float v) { values().runDistance.set(v); }
float DynamicData::RunScore() { return values().runScore.get(); }
void DynamicData::SetRunScore(float v) { values().runScore.set(v); }
float DynamicData::UsePropTime() { return values().usePropTime.get(); }
void DynamicData::SetUsePropTime(float v) { values().usePropTime.set(v); }
void DynamicData::Clear() {
  SetRunTime(0);
  SetRunScore(0);
  SetRunDistance(0);
  SetUsePropTime(0);
}

}  // namespace game
