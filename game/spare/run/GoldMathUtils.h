#pragma once
#include "engine/core/Math.h"
#include "game/common/Common.h"

namespace game {

// Smooth interpolation between rotations.
struct GoldMathUtils {
  static float GetQuatLength(Quat);
  static Quat GetQuatConjugate(Quat);
  static Quat GetQuatLog(Quat);
  static Quat GetQuatExp(Quat);
  static Quat Slerp(Quat p, Quat q, float t);  // may take the longer way round
  static Quat GetQuatSquad(float t, Quat q0, Quat q1, Quat a0, Quat a1);
  static Quat GetSquadIntermediate(Quat q0, Quat q1, Quat q2);
  static float Ease(float t, float k1, float k2);  // speeds up until `k1`, is linear until `k2`, then slows down
};

}  // namespace game
