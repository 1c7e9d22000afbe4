// A curve through keys with tangents.
#pragma once
#include <vector>

#include "engine/core/Type.h"

namespace engine {

ENUM(WrapMode, Default, Once, Loop, PingPong, ClampForever)

// In text a key is "time value inTangent outTangent", and keys are parted by ';'.
struct Curve {
  struct Key {
    RECORD(Key, time, value, inTangent, outTangent)
    float time = 0, value = 0, inTangent = 0, outTangent = 0;  // infinite: a step
  };
  RECORD(Curve, preWrap, postWrap, keys)
  WrapMode preWrap = WrapMode::ClampForever, postWrap = WrapMode::ClampForever;
  std::vector<Key> keys;  // in the order of time

  float at(float time) const;        // 0 without keys
  int add(float time, float value);  // smooth; gives the key's index
  void smooth(int key);              // tangents from the neighbours
  float duration() const { return keys.empty() ? 0 : keys.back().time; }
  static Curve linear(float fromTime, float from, float toTime, float to);
  static Curve easeInOut(float fromTime, float from, float toTime, float to);
  static Curve constant(float value) { return linear(0, value, 1, value); }
};

}  // namespace engine
