/*
 * Interpolates smoothly through a series of unit quaternions. `GetSquadIntermediate` derives a
 * control rotation for a key from its two neighbours, and `GetQuatSquad` blends two keys and their
 * controls with three calls of `Slerp`. `Ease` stands apart and reshapes progress from 0 to 1.
 */
#include "game/spare/run/GoldMathUtils.h"

namespace game {

static Quat scaled(Quat q, float s) { return {q.x * s, q.y * s, q.z * s, q.w * s}; }
static Quat sum(Quat a, Quat b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }

float GoldMathUtils::GetQuatLength(Quat q) { return std::sqrt(dot(q, q)); }
Quat GoldMathUtils::GetQuatConjugate(Quat q) { return {-q.x, -q.y, -q.z, q.w}; }

Quat GoldMathUtils::GetQuatLog(Quat q) {
  float w = q.w;
  q.w = 0;
  // Rounding can push `w` just past 1, where `acos` gives NaN.
  if (std::abs(w) >= 1) return q;
  float a = std::acos(w), s = std::sin(a);
  // For tiny angles `a / s` tends to 1, so the vector part is returned as it is.
  return std::abs(s) > 0.0001f ? scaled(q, a / s) : q;
}

Quat GoldMathUtils::GetQuatExp(Quat q) {
  float a = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z), s = std::sin(a);
  if (std::abs(s) > 0.0001f) q = scaled(q, s / a);
  q.w = std::cos(a);
  return q;
}

Quat GoldMathUtils::Slerp(Quat p, Quat q, float t) {
  float c = dot(p, q);
  if (c + 1 <= 0.00001f) {  // opposite quaternions, so turn towards a perpendicular one
    Quat r{-p.y, p.x, -p.w, p.z};
    return sum(scaled(p, std::sin((1 - t) * pi / 2)), scaled(r, std::sin(t * pi / 2)));
  }
  // The angle is almost 0 here, and the formula below would divide by its sine.
  if (1 - c <= 0.00001f) return sum(scaled(p, 1 - t), scaled(q, t));
  float a = std::acos(c);
  return sum(scaled(p, std::sin((1 - t) * a) / std::sin(a)), scaled(q, std::sin(t * a) / std::sin(a)));
}

Quat GoldMathUtils::GetQuatSquad(float t, Quat q0, Quat q1, Quat a0, Quat a1) {
  // The last weight is 0 at both ends, so the curve passes through `q0` and `q1`; halfway it is
  // 0.5.
  return Slerp(Slerp(q0, q1, t), Slerp(a0, a1, t), 2 * t * (1 - t));
}

Quat GoldMathUtils::GetSquadIntermediate(Quat q0, Quat q1, Quat q2) {
  Quat back = GetQuatConjugate(q1);
  return q1 * GetQuatExp(scaled(sum(GetQuatLog(back * q0), GetQuatLog(back * q2)), -0.25f));
}

// Expects 0 <= `k1` <= `k2` <= 1. With 0.25 and 0.75, `in` and `out` are about 0.159 and the total
// is 0.818, so `t` = 0.5 gives 0.409 / 0.818 = 0.5.
float GoldMathUtils::Ease(float t, float k1, float k2) {
  float in = 2 * k1 / pi, out = 2 * (1 - k2) / pi, s;
  if (t < k1)
    s = in * (std::sin(t / k1 * pi / 2 - pi / 2) + 1);
  else if (t < k2)
    s = in + t - k1;
  else
    s = in + k2 - k1 + (k2 < 1 ? out * std::sin((t - k2) / (1 - k2) * pi / 2) : 0);
  return s / (in + k2 - k1 + out);
}

}  // namespace game
