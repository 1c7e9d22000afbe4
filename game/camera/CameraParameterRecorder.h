// A trigger on the road that changes the camera's parameters or moves the camera along a path of nodes. It is triggered
// by the hero entering its collider or, if it belongs to an obstacle, by the obstacle.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CameraFollow;
class SplineObstacleInterpolator;
struct CameraParam;

ENUM(CameraRecorderType, 仅适用当前障碍方案, 适用于所有障碍方案)  // this setting is stored, but has no effect

class CameraParameterRecorder final : public Component {
 public:
  // Whether the path moves with the camera rig, which follows the hero, or stays fixed in the world.
  ENUM_INSIDE(MoveType, 跟随主角移动, 不跟随主角移动)
  COMPONENT(CameraParameterRecorder, Component, type, useSpline, moveType, distance, height, shiftAngle,
            distanceDamping, heightDamping, shiftDamping, isFollowTarget, lerpDamping, fileOfView, farClipPlane,
            targetPos, targetRot, targetPosDamping, targetRotDamping, fieldOfViewDamping, farDamping, isAutoRotate,
            restorePreParam, restoreDemping, AutoClose, mTransforms, duration, startSpeed, endSpeed, isSkillPush,
            isTimeTrigger, appearTime, curTime, totalTime, splineState, TriggerResult, RestoreCameraParam, OnDrawGizmos)
  void onTriggerEnter(Ref<Collider>) override;
  void onDisable() override { splineState = Finished; }  // ends the camera's flight

  void TriggerResult();
  void RestoreCameraParam();  // has no effect, because `CameraFollow::RestoreCameraParam` does nothing

  // ---- Flight along the path ----
  void InitSpline();
  bool UpdateSpline();  // called after the rig has moved; returns true at the end of the flight
  void SetupSplineInterpolator(SplineObstacleInterpolator& interp, const std::vector<Ref<SceneObject>>& nodes) const;
  float GetSplineNodeTime(size_t index) const;
  float Duration() const { return GetSplineNodeTime(duration.size()); }
  void OnDrawGizmos();  // draws the path; not called by the game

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
  bool restorePreParam = false;  // if true, the parameters aren't changed

  // ---- Path ----
  bool AutoClose = false;                     // whether the path returns to the first node
  std::vector<Ref<SceneObject>> mTransforms;  // the nodes; at least two
  std::vector<float> duration;                // seconds from each node to the next
  float startSpeed = 0;                       // speed on the way to the first node; 0 jumps straight to it
  Ref<SplineObstacleInterpolator> mSplineInterp;
  enum SplineState { Approach, Flight, Finished };
  int splineState = Approach;
  float curTime = 0;    // seconds since the state `Approach` or `Flight` began
  float totalTime = 0;  // length of the approach to the first node, in seconds
  Vec3 direction;       // direction of the approach to the first node
  Quat preRot;          // rotation of the camera before the flight

  // ---- Values that are stored but not used ----
  float lerpDamping = 1, endSpeed = 0, appearTime = 0;
  bool restoreDemping = false, isSkillPush = false, isTimeTrigger = false;

 private:
  bool hasValidPath() const;
  bool isRelativeToRig() const { return moveType == MoveType::跟随主角移动; }
  void copyDampingTo(CameraParam&) const;
  Vec3 positionOf(const SceneObject& node) const;
  bool approach(CameraFollow&, float seconds);
  bool fly(CameraFollow&, float seconds);
  void setCameraPosition(CameraFollow&, Vec3 place) const;
  // Start of the approach to the first node; relative to the rig if `isRelativeToRig` returns true.
  Vec3 startPosition_;
};

}  // namespace game
