// Curves whose control points are scene objects.
#pragma once
#include <memory>

#include "game/road/Common.h"

namespace game {

ENUM(SRSplineType, BSpline, Hermit)

class ISRSpline {
 public:
  virtual ~ISRSpline() = default;
  virtual float TotalLength() const = 0;
  virtual void UpdatePoints(const std::vector<Ref<SceneObject>>&) = 0;
  // If `distance` is out of range, returns the position and rotation at the nearest end of the curve.
  virtual void GetPointAtDistance(float distance, Vec3& position, Quat& rotation) const = 0;
};

// A curve that passes near its points, from the second to the second-to-last one. It copies their local positions and
// rotations, so it doesn't follow them if they move.
class SRCubicBSpline final : public ISRSpline {
 public:
  static constexpr int lengthStep = 20;
  float TotalLength() const override { return totalLength; }
  void UpdatePoints(const std::vector<Ref<SceneObject>>&) override;
  void GetPointAtDistance(float distance, Vec3& position, Quat& rotation) const override;
  Vec3 GetPoint(int i, float t) const;
  Quat GetPointRotation(int i, float t) const;
  float CalculateSegmentLength(int index);  // returns -1 if `index` is below 2, and -2 if there is no such point

 private:
  std::vector<Vec3> pointPoses;
  std::vector<Quat> pointRots;
  std::vector<float> segmentLens;
  float totalLength = 0;
};

// A curve that passes through its points in the direction of their forward axes. If the points move, the curve moves
// too.
class SRHermiteSpline final : public ISRSpline {
 public:
  static constexpr int lengthStep = 20;
  float TotalLength() const override { return totalLength; }
  void UpdatePoints(const std::vector<Ref<SceneObject>>&) override;
  void GetPointAtDistance(float distance, Vec3& position, Quat& rotation) const override;
  Vec3 GetPoint(int i, float t) const;
  Quat GetPointRotation(int i, float t) const;

 private:
  std::vector<Ref<SceneObject>> waypoints;
  std::vector<float> segmentLens;
  float totalLength = 0;
};

class SRSplineFactory {
 public:
  static SRSplineFactory& Instance();
  std::shared_ptr<ISRSpline> GetInstance(SRSplineType) const;
};

}  // namespace game
