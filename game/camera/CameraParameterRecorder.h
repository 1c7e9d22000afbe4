// A place of the road that changes the camera: to a parameter set of its own, or for a flight along its nodes. Fired by the
// hero who enters its volume, or, on an obstacle, by that.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CameraFollow;
class SplineObstacleInterpolator;
struct CameraParam;

ENUM(CameraRecorderType, 仅适用当前障碍方案, 适用于所有障碍方案)  // carried

class CameraParameterRecorder final : public Component {
 public:
  // The nodes lie within the rig, which follows the hero, or in the world.
  ENUM_INSIDE(MoveType, 跟随主角移动, 不跟随主角移动)
  COMPONENT(CameraParameterRecorder, Component, type, useSpline, moveType, distance, height, shiftAngle,
            distanceDamping, heightDamping, shiftDamping, isFollowTarget, lerpDamping, fileOfView, farClipPlane,
            targetPos, targetRot, targetPosDamping, targetRotDamping, fieldOfViewDamping, farDamping, isAutoRotate,
            restorePreParam, restoreDemping, AutoClose, mTransforms, duration, startSpeed, endSpeed, isSkillPush,
            isTimeTrigger, appearTime, curTime, totalTime, splineState, TriggerResult, RestoreCameraParam, OnDrawGizmos)
  void onTriggerEnter(Ref<Collider>) override;
  void onDisable() override { splineState = Finished; }  // the camera goes home

  void TriggerResult();
  void RestoreCameraParam();  // once the acceleration or bounce it belongs to is over

  // ---- The flight ----
  void InitSpline();
  bool UpdateSpline();  // after the rig's follow; true once, at the end
  void SetupSplineInterpolator(SplineObstacleInterpolator& interp, const std::vector<Ref<SceneObject>>& nodes) const;
  float GetSplineNodeTime(size_t index) const;
  float Duration() const { return GetSplineNodeTime(duration.size()); }
  void OnDrawGizmos();  // its path, in the editor

  CameraRecorderType type{};
  bool useSpline = false;
  MoveType moveType{};

  // ---- The parameter set ----
  float distance = 8.99f, height = 3.45f, shiftAngle = 0;
  float distanceDamping = 10, heightDamping = 1, shiftDamping = 3;
  bool isFollowTarget = true, isAutoRotate = true;
  float fileOfView = 0, farClipPlane = 0;
  Vec3 targetPos, targetRot;
  float targetPosDamping = 10, targetRotDamping = 3, fieldOfViewDamping = 10, farDamping = 10;
  bool restorePreParam = false;  // leaves the camera as it is

  // ---- The flight's path ----
  bool AutoClose = false;                     // back to the first node
  std::vector<Ref<SceneObject>> mTransforms;  // at least two
  std::vector<float> duration;                // seconds from each node to the next
  float startSpeed = 0;                       // of the way to the first node; 0: it is there at once
  Ref<SplineObstacleInterpolator> mSplineInterp;
  enum SplineState { Approach, Flight, Finished };
  int splineState = Approach;
  float curTime = 0, totalTime = 0;  // of the present state; of the approach
  Vec3 direction;                    // of the approach
  Quat preRot;                       // of the camera, before

  // ---- Carried ----
  float lerpDamping = 1, endSpeed = 0, appearTime = 0;
  bool restoreDemping = false, isSkillPush = false, isTimeTrigger = false;

 private:
  bool hasPath() const;
  bool isInRig() const { return moveType == MoveType::跟随主角移动; }
  void copyDampings(CameraParam&) const;
  Vec3 placeOf(const SceneObject& node) const;
  bool approach(CameraFollow&, float seconds);
  bool fly(CameraFollow&, float seconds);
  void putCamera(CameraFollow&, Vec3 place) const;
  Vec3 startPos_;  // of the approach
};

}  // namespace game
