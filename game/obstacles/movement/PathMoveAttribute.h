// Base class for movements along a path with two ends. It handles turning back, the end of the path, and change points:
// positions on the path where a callback is called and the object may wait.
//
// Change points that are passed in the same frame are handled one after the other, including their waits, so the
// position doesn't depend on the frame rate.
#pragma once
#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

namespace game {

struct ObstacleComponentFieldInfo;

class PathMoveAttribute : public BaseObstacleMoveAttribute {
 public:
  RECORD_OF(PathMoveAttribute, BaseObstacleMoveAttribute, isLoop, isLocal, localMoveType, loopTime, ActiveDistance,
            activeType, useRealDistance, needActive, changePoints, cpexMotions, A_B, isMoveEnd, targetPercent,
            curPrecent, cpExWaitTime)
  void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) override;
  void Reset() override;

  // ---- Callbacks ----
  // Called once at the end of the path, after all callbacks except `moveEndCallBack` have been removed. A spline
  // keeps its callbacks and calls this one every frame while the object is at the end.
  void SetMoveFinishCallBack(CallBack_Void f) { finishCallBack = std::move(f); }
  // Called every frame while the object is at the end of the path. On a looping path, called once, after `loopTime`.
  void SetMoveEndCallBack(CallBack_Void f) { moveEndCallBack = std::move(f); }
  // Called at each of the `changePoints`, unless `UpdateMove` was called with a negative speed or with `isMoveBack`.
  void SetMoveChangeCallBack(CallBack_Void f) { changeCallBacl = std::move(f); }
  // Called every frame with the object's position while it moves.
  void SetMoveCallBac(CallBack_Vector3 f) { moveCallBack = std::move(f); }
  void ClearCallBacks();

  // ---- Settings ----
  bool isLoop = false;  // whether the object keeps moving after it has reached the end
  bool isLocal = false;
  LocalMoveType localMoveType = LocalMoveType::相对主角移动;
  // After this many seconds of movement, not counting waits, a looping path reports that it has ended, but the object
  // keeps moving. If this is 0, the end is never reported.
  float loopTime = 0;
  float ActiveDistance = 1000;
  ActiveType activeType = ActiveType::主角距离;
  // If true, `ActiveDistance` is compared with the straight-line distance to the hero. If false, only the distance
  // in the direction the hero is facing counts. An ObstacleContainer always uses the straight-line distance.
  bool useRealDistance = false;
  bool needActive = true;  // not used
  // Fractions of the path at which `changeCallBacl` is called and the movement may wait. They must be greater than 0
  // and less than 1. On the way to the end, a change point at 0 would block all others, and one at 1 is ignored.
  std::vector<float> changePoints;
  std::vector<std::shared_ptr<ChangePointExMotion>> cpexMotions;  // one per change point; shared with the layout
  Ref<SceneObject> triggerTarget;  // the box that starts the movement when the hero touches it

  // ---- State ----
  bool A_B = true;  // true on the way to the end, false on the way back
  bool isMoveEnd = false;
  bool start = false;  // true from `Reset` until the first frame of the movement
  int curChangePointIndex = 0;
  float targetPercent = 0;  // the next element of `changePoints`; -1 if none is left in this direction
  float curPrecent = 0;     // the last change point that was passed
  float cpExWaitTime = 0;   // seconds left to wait
  float loopTimer = -1;     // seconds left of `loopTime`; -1 for no limit

  CallBack_Void finishCallBack, changeCallBacl, moveEndCallBack;
  CallBack_Vector3 moveCallBack;

 protected:
  // Each kind of path implements these. Lengths are in metres or, on a spline with `durations`, in seconds.
  virtual float pathSpeed() const = 0;
  virtual float pathLength() const = 0;
  virtual float progress() const = 0;                // position on the path, from 0 (start) to 1 (end)
  virtual float distanceLeft(bool toEnd) const = 0;  // distance to the end or, if `toEnd` is false, to the start
  virtual void walk(float length, bool toEnd) = 0;   // `length` is never more than `distanceLeft`
  // Whether the movement can continue at the start after reaching the end.
  virtual bool canWrap() const { return false; }
  virtual void wrap(bool /*toEnd*/) {}  // continues the movement at the other end of the path
  // Updates the rotation of `child` (and, on a spline, its position) after it has moved for `seconds`.
  virtual void place(float seconds, float speedPercent) = 0;

  void move(float speedPercent, bool isMoveBack) override;
  void attachToHero();           // in the first frame, attaches `Self` to the hero if the path is relative to him
  virtual void OnFinishEvent();  // called every frame at the end of the path or, if it loops, once after `loopTime`
  void reportPosition() const;
  // Copies `isLoop`, `isLocal`, `loopTime`, `ActiveDistance` and the change points.
  void copySettings(const PathMoveAttribute&);
  void storeSettings(ObstacleComponentFieldInfo&) const;
  void readSettings(const ObstacleComponentFieldInfo&);
  // Stores the change points, `localMoveType` and `loopTime`.
  void storeChangePoints(ObstacleComponentFieldInfo&) const;
  // Reads the same settings, and also what triggers the movement.
  void readChangePoints(const ObstacleComponentFieldInfo&, SceneObject& owner);

 private:
  float travel(float seconds, float speed, bool isMoveBack);  // returns `seconds` minus the time spent waiting
  float distanceToChangePoint();
  void GetTargetPercent();
  void passChangePoint();
  void DoChangePointExMotion();
  bool handlePathEnd(bool toEnd, bool isMoveBack);  // returns true if the movement continues
  void updateLoopTimer(float seconds);
};

}  // namespace game
