// A path of nodes that the hero follows on some parts of the road.
#pragma once
#include "game/road/Common.h"

namespace game {

ENUM(SplineCurveType, 直线)

struct SplineTrackInfo {
  RECORD(SplineTrackInfo, position, wayPointIndex, deltaDistance)
  Vec3 position;
  int wayPointIndex = 0;    // index of the previous node
  float deltaDistance = 0;  // distance from the previous node
};

class Spline final : public Component {
 public:
  COMPONENT(Spline, Component, nodes, point, length, lengthTotal, splineCurveType, Init)
  std::vector<Ref<SceneObject>> nodes;  // from the start to the end of the path; must be set before `Init`
  std::vector<Vec3> point;              // node positions as of the last `Init`
  // Distance of each point from the previous one. `Init` measures it along straight lines, and `CalculateLength` along
  // the B-spline.
  std::vector<float> length;
  float lengthTotal = 0;
  SplineCurveType splineCurveType{};

  void onLateFrame() override;  // draws the path in edit mode

  void Init();
  void Reset(std::vector<Vec3> points);
  SplineTrackInfo GetPointAtDistance(float distance) const {
    return GetPointAtLineDistance(std::min(distance, lengthTotal));
  }
  SplineTrackInfo GetPointAtLineDistance(float distance) const;  // past its end, the path continues straight
  Quat GetQuaternionAtDistance(float distance) const;
  Vec3 GetForward(float distance, float totalLen) const;  // returns zero at both ends

  // These functions treat the points as a B-spline.
  Vec3 GetPoint(int i, float t) const;
  float CalculateLengthInSegment(int index);  // returns -1 if `index` is below 2, and -2 if there is no such point
  void CalculateLength();
  // Sets `outside` to 0 if `distance` is before the start of the curve, 1 if it is past the end, and -1 otherwise.
  Vec3 GetPointAtCurveDistance(float distance, int& outside) const;
};

}  // namespace game
