// What the moves along a path from one end to the other share: waits, change points, turns and the end.
//
// A step walks all that its time allows, event by event. So the place on a path depends on the time since its
// reset alone, whatever the frame rate, and no change point is missed or told twice.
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

  // ---- Who is told ----
  // The end: once, and then all but `moveEndCallBack` are forgotten. A spline tells it again, and forgets none.
  void SetMoveFinishCallBack(CallBack_Void f) { finishCallBack = std::move(f); }
  void SetMoveEndCallBack(CallBack_Void f) { moveEndCallBack = std::move(f); }    // in every step at the end
  void SetMoveChangeCallBack(CallBack_Void f) { changeCallBacl = std::move(f); }  // a change point is passed
  void SetMoveCallBac(CallBack_Vector3 f) { moveCallBack = std::move(f); }        // after each step: the child's place
  void DropCallBacks();

  // ---- Settings ----
  bool isLoop = false;  // there and back, or round a closed path, without an end
  bool isLocal = false;
  LocalMoveType localMoveType = LocalMoveType::相对主角移动;
  float loopTime = 0;  // a looping path tells its end after so many seconds and moves on; 0: never
  float ActiveDistance = 1000;
  ActiveType activeType = ActiveType::主角距离;
  bool useRealDistance = false;  // the activation measures the straight way
  bool needActive = true;
  // As shares of the path, where others are told and a motion may wait. One at 0 is never passed, nor one behind it.
  std::vector<float> changePoints;
  std::vector<std::shared_ptr<ChangePointExMotion>> cpexMotions;  // by change point; shared with the record
  Ref<SceneObject> triggerTarget;                                 // the box whose touch starts the move

  // ---- Where it is ----
  bool A_B = true;  // on the way to the end; false: on the way back
  bool isMoveEnd = false;
  bool start = false;  // the next step is the first
  int curChangePointIndex = 0;
  float targetPercent = 0;  // the next change point; -1: none is left on this way
  float curPrecent = 0;     // the last one that was passed
  float cpExWaitTime = 0;   // left of a wait
  float loopTimer = -1;     // left of `loopTime`; -1: no limit

  CallBack_Void finishCallBack, changeCallBacl, moveEndCallBack;
  CallBack_Vector3 moveCallBack;

 protected:
  // What a kind of path says of itself, in the units of its speed.
  virtual float pathSpeed() const = 0;
  virtual float pathLength() const = 0;
  virtual float reached() const = 0;                // the share of the path behind it
  virtual float wayLeft(bool toEnd) const = 0;      // to the end, or back to the start
  virtual void walk(float length, bool toEnd) = 0;  // never further than `wayLeft`
  virtual bool isRound() const { return false; }    // its end is its start
  virtual void wrap(bool /*toEnd*/) {}              // from the one to the other
  // Turns the child, after a step that moved for that long.
  virtual void place(float seconds, float speedPercent) = 0;

  void move(float speedPercent, bool isMoveBack) override;
  void rideWithHero();           // in the first step, if it is to
  virtual void OnFinishEvent();  // in each step at the end
  void tellPlace() const;
  void takeSettings(const PathMoveAttribute&);  // what all copies of a path share
  void storeSettings(ObstacleComponentFieldInfo&) const;
  void readSettings(const ObstacleComponentFieldInfo&);
  void storeStops(ObstacleComponentFieldInfo&) const;  // change points, and what starts the move
  void readStops(const ObstacleComponentFieldInfo&, SceneObject& owner);

 private:
  float travel(float seconds, float speed, bool isMoveBack);  // gives the seconds that weren't spent waiting
  float wayToChangePoint();
  void GetTargetPercent();
  void passChangePoint();
  void DoChangePointExMotion();
  bool turnRound(bool toEnd, bool isMoveBack);  // false: it ends here
  void countLoopTime(float seconds);
};

}  // namespace game
