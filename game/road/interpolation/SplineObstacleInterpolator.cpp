/*
 * Computes a smooth path through timed nodes, with optional easing and rotation. Setup calls are
 * accepted only in the state "Reset"; `StartInterpolation` leaves it and prepares the nodes.
 * Preparation ensures that there is an extra node before and behind the usable range, since each
 * segment needs both its neighbours. A query first turns the time into a segment and an eased
 * fraction, and then evaluates a Hermite curve for positions or a squad for rotations.
 */
#include "game/road/interpolation/SplineObstacleInterpolator.h"

#include <stdexcept>

#include "game/road/interpolation/RoadMath.h"

namespace game {

REGISTER(SplineObstacleInterpolator)

using Node = SplineObstacleInterpolator::SplineNode;

// ---- Setup ------------------------------------------------------------------------------------------
void SplineObstacleInterpolator::require(const char* state, const char* error) const {
  // `mState` is empty until the first `Reset`, so setup calls before that throw as well.
  if (mState != state) throw std::logic_error(error);
}
void SplineObstacleInterpolator::Reset() {
  mNodes.clear();
  mRotations = false;
  mEndPointsMode = ObstacleEndPointsMode::AUTO;
  mState = "Reset";
}
void SplineObstacleInterpolator::AddPoint(Vec3 pos, Quat quat, float timeInSeconds, Vec2 easeInOut) {
  require("Reset", "Cannot add points after start");
  mNodes.push_back({pos, quat, timeInSeconds, easeInOut});
}
void SplineObstacleInterpolator::SetExplicitMode() {
  require("Reset", "Cannot change mode after start");
  mEndPointsMode = ObstacleEndPointsMode::EXPLICIT;
}

// Closes the curve by adding the first node again at the end. Also adds an extra node at each end, which makes the
// curve smooth where it closes.
void SplineObstacleInterpolator::SetAutoCloseMode(float joiningPointTime) {
  require("Reset", "Cannot change mode after start");
  if (mNodes.size() < 2) throw std::logic_error("Invalid number of points");
  mEndPointsMode = ObstacleEndPointsMode::AUTOCLOSED;
  Node first = mNodes.front(), joint = first;
  joint.Time = joiningPointTime;
  Vec3 toSecondPoint = mNodes[1].Point - first.Point, toLastPoint = mNodes.back().Point - first.Point;
  Node before = first, behind = joint;
  // Places the extra nodes so that the curve has the same direction at its start and end. With
  // nodes at (0, 0, 0), (10, 0, 0) and (0, 0, 20), `before` is (0, 0, 10) and `behind` is (20, 0,
  // 0). The tangents are then (5, 0, -5) and (10, 0, -10), which are parallel.
  before.Point += toLastPoint.normalized() * toSecondPoint.length();
  behind.Point += toSecondPoint.normalized() * toLastPoint.length();
  mNodes.push_back(joint);
  mNodes.push_back(behind);
  mNodes.insert(mNodes.begin(), before);
}

void SplineObstacleInterpolator::StartInterpolation(bool bRotations, ObstacleWrapMode mode, bool lineForward) {
  require("Reset", "First reset, add points and then call here");
  mRotations = bRotations;
  mLineForward = lineForward;
  mState = mode == ObstacleWrapMode::LOOP ? "Loop" : "Once";
  SetInput();
}
void SplineObstacleInterpolator::SetInput() {
  // In explicit mode the caller's own first and last nodes serve as control points, so two more
  // are needed to leave one segment.
  size_t minimum = mEndPointsMode == ObstacleEndPointsMode::EXPLICIT ? 4 : 2;
  if (mNodes.size() < minimum) throw std::logic_error("Invalid number of points");
  // Comes before the end nodes are doubled, so that the copies get the adjusted signs too.
  if (mRotations) alignHemispheres();
  if (mEndPointsMode == ObstacleEndPointsMode::AUTO) {
    // Doubling the ends turns two nodes into four, the least that the queries accept. The tangent
    // at each end becomes half the vector between the end node and its neighbour.
    mNodes.insert(mNodes.begin(), Node(mNodes.front()));
    mNodes.push_back(Node(mNodes.back()));
  }
  // Has to be last, because it queries the curve and so needs the complete node list.
  if (mRotations && mLineForward) alignRotationsToCurve();
}

// `q` and `-q` describe the same rotation, but blending between quaternions with a negative dot
// product would turn the long way round.
static Quat toSameHemisphere(Quat q, Quat other) { return dot(q, other) < 0 ? Quat{-q.x, -q.y, -q.z, -q.w} : q; }

void SplineObstacleInterpolator::alignHemispheres() {
  for (size_t k = 1; k < mNodes.size(); ++k) mNodes[k].Rot = toSameHemisphere(mNodes[k].Rot, mNodes[k - 1].Rot);
}
void SplineObstacleInterpolator::alignRotationsToCurve() {
  // Points each node towards the curve 0.01 later. The last two nodes keep their rotation: at the
  // end of the curve the position no longer changes, so there is no direction to look in.
  for (size_t k = 0; k + 2 < mNodes.size(); ++k) {
    Node& node = mNodes[k];
    node.Rot = toSameHemisphere(Quat::looking(GetHermiteAtTime(node.Time + 0.01f) - node.Point), node.Rot);
  }
}

// ---- Interpolation ----------------------------------------------------------------------------------
SplineObstacleInterpolator::CurvePosition SplineObstacleInterpolator::curvePositionAt(float time) const {
  // Expects at least four nodes, which the callers check. The usable nodes are 1 to `last`; the
  // outer two are never returned as a segment's start.
  size_t last = mNodes.size() - 2, from = 1;
  if (time >= mNodes[last].Time) return {last, 0, true};
  if (time < mNodes[from].Time) return {from, 0, true};
  while (from + 1 < last && mNodes[from + 1].Time <= time) ++from;
  const Node& node = mNodes[from];
  // The divisor is above 0 even if nodes share a time, since the search ends with `time` at or
  // after this node and before the next. With usable times 0, 2 and 5, time 3 selects the segment
  // from 2 to 5 and gives 1/3.
  float fraction = (time - node.Time) / (mNodes[from + 1].Time - node.Time);
  return {from, Ease(fraction, node.EaseIO.x, node.EaseIO.y), false};
}

Vec3 SplineObstacleInterpolator::GetHermiteAtTime(float timeParam) const {
  if (mNodes.size() < 4) return mNodes.empty() ? Vec3() : mNodes.front().Point;
  CurvePosition place = curvePositionAt(timeParam);
  return place.isAtNode ? mNodes[place.from].Point : GetHermiteInternal(place.from, place.fraction);
}
Quat SplineObstacleInterpolator::GetQuaternionAtTime(float timeParam, bool lineFor) const {
  if (mNodes.size() < 4) return mNodes.empty() ? Quat() : mNodes.front().Rot;
  CurvePosition place = curvePositionAt(timeParam);
  if (place.isAtNode) return mNodes[place.from].Rot;
  if (!mLineForward && !lineFor) return GetSquad(place.from, place.fraction);
  // Approximates the direction by the movement over the next 0.01. If the curve stands still
  // there, the rotation of the segment's first node is used.
  Vec3 direction = GetHermiteAtTime(timeParam + 0.01f) - GetHermiteAtTime(timeParam);
  return direction == Vec3::zero ? mNodes[place.from].Rot : Quat::looking(direction);
}

Vec3 SplineObstacleInterpolator::GetHermiteInternal(size_t i, float t) const {
  Vec3 before = mNodes[i - 1].Point, from = mNodes[i].Point, to = mNodes[i + 1].Point, behind = mNodes[i + 2].Point;
  // Each tangent is half the vector between the neighbours of its node. Two adjoining segments
  // compute the same tangent for their common node, so there is no kink.
  return RoadSystemMathUtils::CubicHermitSpline(from, 0.5f * (to - before), to, 0.5f * (behind - from), t);
}

// Returns the fraction of the distance covered after a fraction `t` of the time. The movement accelerates until
// `k1`, continues at a constant speed until `k2`, and then slows down.
float SplineObstacleInterpolator::Ease(float t, float k1, float k2) {
  constexpr float half = pi / 2;
  // Total of the three parts, used to scale the result to end at 1. For `k1` = 0.25 and `k2` =
  // 0.75 it is about 0.159 + 0.5 + 0.159 = 0.818, and t = 0.5 gives 0.409 / 0.818 = 0.5. Without
  // easing (0 and 1) it is 1, and the result equals `t`.
  float length = k1 / half + k2 - k1 + (1 - k2) / half;
  float way = 0;
  if (t < k1)
    way = k1 / half * (std::sin(t / k1 * half - half) + 1);
  else if (t < k2)
    way = k1 / half + t - k1;
  else
    way = k1 / half + k2 - k1 + (k2 < 1 ? (1 - k2) / half * std::sin((t - k2) / (1 - k2) * half) : 0);
  return way / length;
}

// ---- Interpolating rotations (squad) -------------------------------------------------------------------
static Quat sum(Quat a, float ka, Quat b, float kb) {
  return {a.x * ka + b.x * kb, a.y * ka + b.y * kb, a.z * ka + b.z * kb, a.w * ka + b.w * kb};
}
// For a unit quaternion this is the inverse rotation.
static Quat GetQuatConjugate(Quat q) { return {-q.x, -q.y, -q.z, q.w}; }
static Quat GetQuatLog(Quat q) {
  float k = 1;
  // Rounding can push `w` slightly beyond 1, where `acos` would return NaN. For such tiny
  // rotations the vector part is used unscaled.
  if (std::fabs(q.w) < 1) {
    float turn = std::acos(q.w), s = std::sin(turn);
    if (std::fabs(s) > 0.0001f) k = turn / s;
  }
  return {q.x * k, q.y * k, q.z * k, 0};
}
static Quat GetQuatExp(Quat q) {
  float turn = Vec3{q.x, q.y, q.z}.length(), s = std::sin(turn);
  float k = std::fabs(s) > 0.0001f ? s / turn : 1;
  return {q.x * k, q.y * k, q.z * k, std::cos(turn)};
}
static Quat GetSquadIntermediate(Quat q0, Quat q1, Quat q2) {
  Quat back = GetQuatConjugate(q1);
  // Control rotation that smooths the passage through `q1`. It averages the turns towards both
  // neighbours; if these are equal and opposite, as with steady rotation about one axis, they
  // cancel out and the result is `q1`.
  return q1 * GetQuatExp(sum(GetQuatLog(back * q0), -0.25f, GetQuatLog(back * q2), -0.25f));
}
// Doesn't choose the shorter of the two possible rotations; see `alignHemispheres`.
static Quat Slerp(Quat p, Quat q, float t) {
  constexpr float minimum = 0.00001f;
  float cosine = dot(p, q);
  if (1 + cosine <= minimum) {  // opposite quaternions; the formula below would divide by 0
    float k0 = std::sin((1 - t) * pi / 2), k1 = std::sin(t * pi / 2);
    return {k0 * p.x - k1 * p.y, k0 * p.y + k1 * p.x, k0 * p.z - k1 * p.w, p.z};
  }
  // For nearly equal rotations the sine below approaches 0, so a linear mix replaces it. This also
  // catches a cosine slightly above 1 before it reaches `acos`.
  if (1 - cosine <= minimum) return sum(p, 1 - t, q, t);
  float turn = std::acos(cosine), s = std::sin(turn);
  return sum(p, std::sin((1 - t) * turn) / s, q, std::sin(t * turn) / s);
}
Quat SplineObstacleInterpolator::GetSquad(size_t i, float t) const {
  Quat q0 = mNodes[i - 1].Rot, q1 = mNodes[i].Rot, q2 = mNodes[i + 1].Rot, q3 = mNodes[i + 2].Rot;
  Quat a1 = GetSquadIntermediate(q0, q1, q2), a2 = GetSquadIntermediate(q1, q2, q3);
  // The weight 2t(1 - t) is 0 at both ends, so the rotation meets `q1` and `q2` exactly. The
  // control rotations have the most influence in the middle, with a weight of 0.5.
  return Slerp(Slerp(q1, q2, t), Slerp(a1, a2, t), 2 * t * (1 - t));
}

}  // namespace game
