// Moves an object along a smooth curve through nodes.
#pragma once
#include "game/obstacles/movement/BaseSplineMoveAttribute.h"
#include "game/obstacles/movement/PathMoveAttribute.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"

namespace game {

struct BaseMovePathInfoData;
struct ObstacleComponentFieldInfo;
struct ObstacleContainerFieldInfo;

class SplineObstacleAttribute final : public PathMoveAttribute, public BaseSplineMoveAttribute {
 public:
  // With 不改变, the object keeps its rotation. Otherwise, it turns to face along the path.
  ENUM_INSIDE(RotType, 沿引导线朝向, 沿节点朝向, 不改变)
  RECORD_OF(SplineObstacleAttribute, PathMoveAttribute, speed, WrapMode, AutoClose, HideOnExecute, drawGizmos,
            mTransforms, durations, drawLineScale, rotType, Duration, updateTime)
  void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) override;
  void Reset() override;
  void SetupSplineInterpolator(SplineObstacleInterpolator& interp, const PathNodes& nodes);
  Vec3 getPointAtTime(float time) const { return mSplineInterp->GetHermiteAtTime(time); }
  Quat GetQuaternionAtTime(float time) const;
  Vec3 getPoint(float percent) const { return getPointAtTime(percent * Duration); }
  Quat getQuaternion(float percent) const { return mSplineInterp->GetQuaternionAtTime(percent * Duration); }
  void SetupSplineController(const PathNodes& nodes) { mTransforms = nodes; }
  void Clear() { mTransforms.clear(); }

  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&, Ref<SceneObject> owner);
  void Deserialize(const ObstacleContainerFieldInfo&, Ref<SceneObject> owner);
  void DeSerialize(const BaseMovePathInfoData&, Ref<SceneObject> owner);
  void SetData(const SplineObstacleAttribute&);
  void DrawGizmos(Ref<SceneObject> carrier);
  void RenameChildren() { renameNodes(mTransforms); }
  void Sort() { sortNodes(mTransforms); }
  void Inverse() { std::reverse(mTransforms.begin(), mTransforms.end()); }

  float speed = 1;      // metres per second; if `durations` is set, a factor (1 is the normal speed)
  float Duration = 10;  // length of the path in metres; if `durations` is set, the sum of its elements
  ObstacleWrapMode WrapMode = ObstacleWrapMode::ONCE;
  bool AutoClose = true;  // whether the path returns to the first node
  bool HideOnExecute = true;
  bool drawGizmos = true;
  Ref<SplineObstacleInterpolator> mSplineInterp;
  PathNodes mTransforms;
  std::vector<float> durations;  // seconds from each node to the next one; may be empty (see `speed`)
  int drawLineScale = 10;
  RotType rotType = RotType::沿引导线朝向;
  float updateTime = 0;

 protected:
  float pathSpeed() const override { return speed; }
  float pathLength() const override { return Duration; }
  float progress() const override { return Duration > 0 ? updateTime / Duration : 0; }
  float distanceLeft(bool toEnd) const override { return toEnd ? Duration - updateTime : updateTime; }
  void walk(float length, bool toEnd) override { updateTime += toEnd ? length : -length; }
  bool canWrap() const override { return AutoClose; }
  void wrap(bool toEnd) override { updateTime = toEnd ? 0 : Duration; }
  void move(float speedPercent, bool isMoveBack) override;
  void place(float seconds, float speedPercent) override;
  void OnFinishEvent() override;
};

struct SplineMoveFieldInfo {
  RECORD(SplineMoveFieldInfo, activeDistance, moveSpeed, isLoop, isLocal, AutoClose, splineNodePos, splineNodeRot)
  float activeDistance = 0, moveSpeed = 0;
  bool isLoop = false, isLocal = false, AutoClose = true;
  std::vector<Vec3> splineNodePos;
  std::vector<Quat> splineNodeRot;
  static std::shared_ptr<SplineMoveFieldInfo> CreateFieldInfo(const SplineObstacleAttribute&);
  void GetData(const SplineObstacleAttribute&);
  void SetData(SplineObstacleAttribute&, Ref<SceneObject> owner) const;
};

}  // namespace game
