// A curve defined by keys with tangents.
#pragma once
#include <vector>

#include "engine/core/Type.h"

namespace engine {

ENUM(WrapMode, Default, Once, Loop, PingPong, ClampForever)

// As text, a key is written as "time value inTangent outTangent", and the keys are separated by ';'.
struct Curve {
  struct Key {
    RECORD(Key, time, value, inTangent, outTangent)
    float time = 0, value = 0;
    // Slopes before and after the key. If a slope between two keys is infinite, the curve holds the value of the first
    // key until it reaches the second.
    float inTangent = 0, outTangent = 0;
  };
  RECORD(Curve, preWrap, postWrap, keys)
  WrapMode preWrap = WrapMode::ClampForever, postWrap = WrapMode::ClampForever;
  std::vector<Key> keys;  // sorted by time

  float at(float time) const;        // returns 0 if there are no keys
  int add(float time, float value);  // adds a key, smooths it and its neighbours, and returns its index
  void smooth(int key);              // calculates a key's tangents from its neighbours
  float duration() const { return keys.empty() ? 0 : keys.back().time; }
  static Curve linear(float fromTime, float from, float toTime, float to);
  static Curve easeInOut(float fromTime, float from, float toTime, float to);
  static Curve constant(float value) { return linear(0, value, 1, value); }
};

}  // namespace engine
