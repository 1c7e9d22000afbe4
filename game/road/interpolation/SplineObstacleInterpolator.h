// A curve through nodes at given times: where it is at a time, and how it is turned there. It moves nothing by
// itself. Reset, AddPoint for each node in the order of their times, StartInterpolation; then ask.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(ObstacleEndPointsMode, AUTO, AUTOCLOSED, EXPLICIT)  // EXPLICIT: the first and the last node only guide the curve
ENUM(ObstacleWrapMode, ONCE, LOOP)                       // noted only: who asks wraps the time

class SplineObstacleInterpolator final : public Component {
 public:
  COMPONENT(SplineObstacleInterpolator, Component, IsInit, IsReady, GetHermiteAtTime)
  struct SplineNode {
    Vec3 Point;
    Quat Rot;
    float Time = 0;
    Vec2 EaseIO;  // of the segment from here: shares of it at which easing in ends and easing out begins
  };
  static constexpr Vec2 noEase{0, 1};

  // Each of these throws std::logic_error out of its turn, and changes nothing then.
  void Reset();
  void AddPoint(Vec3 pos, Quat quat, float timeInSeconds, Vec2 easeInOut = noEase);
  void SetAutoCloseMode(float joiningPointTime);  // back to the first node, there at that time; after all AddPoint
  void SetExplicitMode();
  // Rotations are the nodes', blended, or with `lineForward` the direction of the curve.
  void StartInterpolation(bool bRotations, ObstacleWrapMode mode, bool lineForward);

  // Before the first node's time they answer for the first node, from the last one's on for the last.
  Vec3 GetHermiteAtTime(float timeParam) const;
  Quat GetQuaternionAtTime(float timeParam, bool lineFor = false) const;
  bool IsInit() const { return !mNodes.empty(); }
  bool IsReady() const { return mNodes.size() >= 4 && mState != "Reset"; }  // may be asked

  ObstacleEndPointsMode mEndPointsMode = ObstacleEndPointsMode::AUTO;
  std::vector<SplineNode> mNodes;  // once started with a guard before and behind the curve
  std::string mState;              // "Reset" while nodes are added, then "Once" or "Loop"
  bool mRotations = false, mLineForward = false;

 private:
  struct Place {
    size_t from;    // the segment's first node
    float share;    // of the segment, eased
    bool isAtNode;  // before or behind the curve: exactly on `from`
  };
  void require(const char* state, const char* otherwise) const;
  void SetInput();
  void alignRotations();
  void turnAlongCurve();
  Place placeAt(float time) const;
  Vec3 GetHermiteInternal(size_t idxFirstPoint, float t) const;
  Quat GetSquad(size_t idxFirstPoint, float t) const;
  static float Ease(float t, float k1, float k2);
};

}  // namespace game
