#include "engine/core/Curve.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Math.h"

namespace engine {

REGISTER(Curve)
REGISTER(Curve::Key)

static float between(const Curve::Key& a, const Curve::Key& b, float time) {
  float d = b.time - a.time;
  if (d <= 0 || std::isinf(a.outTangent) || std::isinf(b.inTangent)) return a.value;
  float s = (time - a.time) / d, s2 = s * s, s3 = s2 * s;
  return (2 * s3 - 3 * s2 + 1) * a.value + (s3 - 2 * s2 + s) * d * a.outTangent + (3 * s2 - 2 * s3) * b.value +
         (s3 - s2) * d * b.inTangent;
}

float Curve::at(float time) const {
  if (keys.empty()) return 0;
  float first = keys.front().time, last = keys.back().time;
  if (time < first || time > last) {
    WrapMode wrap = time < first ? preWrap : postWrap;
    if (wrap == WrapMode::Loop)
      time = first + repeat(time - first, last - first);
    else if (wrap == WrapMode::PingPong)
      time = first + pingPong(time - first, last - first);
    else
      return time < first ? keys.front().value : keys.back().value;
  }
  auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& k) { return t < k.time; });
  if (next == keys.begin()) return keys.front().value;
  if (next == keys.end()) return keys.back().value;
  return between(next[-1], *next, time);
}

int Curve::add(float time, float value) {
  auto at = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& k) { return t < k.time; });
  int i = int(keys.insert(at, {time, value, 0, 0}) - keys.begin());
  for (int k = std::max(0, i - 1); k <= std::min(int(keys.size()) - 1, i + 1); ++k) smooth(k);
  return i;
}

void Curve::smooth(int i) {
  auto slope = [this](int a, int b) {
    const Key &from = keys[size_t(a)], &to = keys[size_t(b)];
    return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0;
  };
  int last = int(keys.size()) - 1;
  if (i < 0 || i > last || last == 0) return;
  float s = i == 0 ? slope(0, 1) : i == last ? slope(last - 1, last) : (slope(i - 1, i) + slope(i, i + 1)) / 2;
  keys[size_t(i)].inTangent = keys[size_t(i)].outTangent = s;
}

Curve Curve::linear(float fromTime, float from, float toTime, float to) {
  float slope = toTime > fromTime ? (to - from) / (toTime - fromTime) : 0;
  Curve c;
  c.keys = {{fromTime, from, slope, slope}, {toTime, to, slope, slope}};
  return c;
}
Curve Curve::easeInOut(float fromTime, float from, float toTime, float to) {
  Curve c;
  c.keys = {{fromTime, from, 0, 0}, {toTime, to, 0, 0}};
  return c;
}

}  // namespace engine
