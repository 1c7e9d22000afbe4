// The curves that a rail may follow.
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
  // Before the start and behind the end it gives the pose of the end at hand.
  virtual void GetPointAtDistance(float distance, Vec3& position, Quat& rotation) const = 0;
};

// Passes near its points, from the second to the last but one. Works on copies of their poses within their parent.
class SRCubicBSpline final : public ISRSpline {
 public:
  static constexpr int lengthStep = 20;
  float TotalLength() const override { return totalLength; }
  void UpdatePoints(const std::vector<Ref<SceneObject>>&) override;
  void GetPointAtDistance(float distance, Vec3& position, Quat& rotation) const override;
  Vec3 GetPoint(int i, float t) const;
  Quat GetPointRotation(int i, float t) const;
  float CalculateSegmentLength(int index);  // -1 before the curve, -2 behind it

 private:
  std::vector<Vec3> pointPoses;
  std::vector<Quat> pointRots;
  std::vector<float> segmentLens;
  float totalLength = 0;
};

// Passes through its points along their forward axes, and follows them as they move.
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
