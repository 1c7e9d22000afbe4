// A chain of nodes that the runner follows instead of the lanes.
#pragma once
#include "game/road/Common.h"

namespace game {

ENUM(SplineCurveType, 直线)

struct SplineTrackInfo {
  RECORD(SplineTrackInfo, position, wayPointIndex, deltaDistance)
  Vec3 position;
  int wayPointIndex = 0;    // the node where the span starts
  float deltaDistance = 0;  // from that node
};

class Spline final : public Component {
 public:
  COMPONENT(Spline, Component, nodes, point, length, lengthTotal, splineCurveType, Init)
  std::vector<Ref<SceneObject>> nodes;  // in the order of travel; set before `Init`
  std::vector<Vec3> point;              // where they were at the last `Init`
  std::vector<float> length;            // from the point before
  float lengthTotal = 0;
  SplineCurveType splineCurveType{};

  void onLateFrame() override;  // shows itself in edit mode

  void Init();
  void Reset(std::vector<Vec3> points);
  SplineTrackInfo GetPointAtDistance(float distance) const {
    return GetPointAtLineDistance(std::min(distance, lengthTotal));
  }
  SplineTrackInfo GetPointAtLineDistance(float distance) const;  // goes on straight beyond the end
  Quat GetQuaternionAtDistance(float distance) const;
  Vec3 GetForward(float distance, float totalLen) const;  // zero at both ends

  // The same points as a curve.
  Vec3 GetPoint(int i, float t) const;
  float CalculateLengthInSegment(int index);  // -1 before the curve, -2 behind it
  void CalculateLength();
  // `outside` tells whether the place lies before the curve: 0, behind it: 1, or on it: -1.
  Vec3 GetPointAtCurveDistance(float distance, int& outside) const;
};

}  // namespace game
