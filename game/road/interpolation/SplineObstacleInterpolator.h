// Interpolates positions and rotations along a curve through nodes, each of which has a time. This component doesn't
// move any object itself.
//
// First call `Reset`, then `AddPoint` for each node, earliest first, and then `StartInterpolation`. After that,
// `GetHermiteAtTime` and `GetQuaternionAtTime` return the position and the rotation at any time.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(ObstacleEndPointsMode, AUTO, AUTOCLOSED, EXPLICIT)  // EXPLICIT: the first and last nodes are only control points
ENUM(ObstacleWrapMode, ONCE, LOOP)                       // LOOP: callers have to wrap the time themselves

class SplineObstacleInterpolator final : public Component {
 public:
  COMPONENT(SplineObstacleInterpolator, Component, IsInit, IsReady, GetHermiteAtTime)
  struct SplineNode {
    Vec3 Point;
    Quat Rot;
    float Time = 0;
    // Easing of the segment that starts at this node: ease-in ends at fraction x of its duration, and ease-out begins
    // at fraction y.
    Vec2 EaseIO;
  };
  static constexpr Vec2 noEasing{0, 1};

  void Reset();
  // These functions throw std::logic_error if called before `Reset`, after `StartInterpolation` or with too few nodes.
  void AddPoint(Vec3 pos, Quat quat, float timeInSeconds, Vec2 easeInOut = noEasing);
  // Closes the curve, so that it returns to the first node at `joiningPointTime`. Call this after the last `AddPoint`.
  void SetAutoCloseMode(float joiningPointTime);
  void SetExplicitMode();
  // If `lineForward` is true, the rotation follows the direction of the curve. Otherwise it is interpolated between the
  // nodes, unless `GetQuaternionAtTime` is called with `lineFor` set to true.
  void StartInterpolation(bool bRotations, ObstacleWrapMode mode, bool lineForward);

  // If the time is out of range, these functions return the values at the nearest end of the curve.
  Vec3 GetHermiteAtTime(float timeParam) const;
  Quat GetQuaternionAtTime(float timeParam, bool lineFor = false) const;
  bool IsInit() const { return !mNodes.empty(); }
  bool IsReady() const { return mNodes.size() >= 4 && mState != "Reset"; }  // whether the curve can be used

  ObstacleEndPointsMode mEndPointsMode = ObstacleEndPointsMode::AUTO;
  std::vector<SplineNode> mNodes;  // after `StartInterpolation`, the first and last nodes are only control points
  std::string mState;              // "Reset" while nodes are added, then "Once" or "Loop"
  bool mRotations = false, mLineForward = false;

 private:
  struct CurvePosition {
    size_t from;     // index of the segment's first node
    float fraction;  // eased position in the segment, from 0 to 1
    bool isAtNode;   // true if the time is out of range; the position is then exactly that of `from`
  };
  void require(const char* state, const char* error) const;
  void SetInput();
  void alignHemispheres();
  void alignRotationsToCurve();
  CurvePosition curvePositionAt(float time) const;
  Vec3 GetHermiteInternal(size_t idxFirstPoint, float t) const;
  Quat GetSquad(size_t idxFirstPoint, float t) const;
  static float Ease(float t, float k1, float k2);
};

}  // namespace game
