// Moves the camera along a curve during a run. Afterwards, it follows the hero again, starting where the curve ends.
#pragma once
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"
#include "game/obstacles/movement/PathNodes.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"

namespace game {

struct BaseMovePathInfoData;
struct ObstacleComponentFieldInfo;

class SplineCameraAttribute final : public BaseObstacleMoveAttribute {
 public:
  // 跟随主角移动: the camera moves within its rig, which follows the hero. 不跟随主角移动: the rig itself moves.
  ENUM_INSIDE(MoveType, 跟随主角移动, 不跟随主角移动)
  RECORD_OF(SplineCameraAttribute, BaseObstacleMoveAttribute, moveType, AutoClose, mTransforms, duration, startSpeed,
            curTime, splineState)
  void Init(Ref<SceneObject> rig, Ref<SceneObject> unused = nullptr) override;
  // Moves the camera on by `seconds`; returns true once, at the end. While the run is paused, call this with 0, because
  // the rig may still move.
  bool UpdateSpline(float seconds = Time::delta);
  float Duration() const { return GetSplineNodeTime(duration.size()); }
  float GetSplineNodeTime(size_t index) const;
  void SetupSplineInterpolator(SplineObstacleInterpolator& interp, const PathNodes& nodes) const;

  void SetData(const SplineCameraAttribute&);
  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&, Ref<SceneObject> owner);
  void Deserialize(const BaseMovePathInfoData&, Ref<SceneObject> owner);
  void OnDrawGizmos(Ref<SceneObject> carrier);

  MoveType moveType = MoveType::跟随主角移动;
  bool AutoClose = false;
  PathNodes mTransforms;
  std::vector<float> duration;  // seconds for each segment
  float startSpeed = 0;         // unused, but stored in road files
  Ref<SplineObstacleInterpolator> mSplineInterp;
  float curTime = 0;
  int splineState = 0;  // 1 while the camera moves, 2 after the end
  Vec3 startPos;        // the rig's initial position

 private:
  template <class Info> void read(const Info&, bool isClose, SceneObject& owner);
};

}  // namespace game
