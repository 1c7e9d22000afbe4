#include "engine/behaviour/Action.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/run/movement/Master.h"

namespace game {

using Graph = BehaviourGraph;

// Changes the settings of the game camera, permanently or temporarily. Always set `fieldOfView` and `farClipPlane` and,
// for a temporary change, also `backAniSpeed`:
//   <CameraChange distance="14" fieldOfView="60" farClipPlane="600" needBack="true" waitTime="2" backAniSpeed="3"/>
struct CameraChange : Action {
  ACTION(CameraChange, startTime, distance, distanceDamping, height, heightDamping, targetPos, targetPosDamping,
         targetRot, targetRotDamping, shiftAngle, shiftDamping, XShiftAngle, fieldOfView, fieldOfViewDamping,
         farClipPlane, farDamping, isFollowTarget, isAutoRotate, useOrthographic, size, aniSpeed, lookAtObj, lookAtPos,
         needBack, waitTime, needBackOnExit, backAniSpeed)
  float startTime = 0;  // seconds until the change
  float distance = 10, distanceDamping = 10, height = 5, heightDamping = 1;
  Vec3 targetPos, targetRot;
  float targetPosDamping = 10, targetRotDamping = 3;
  float shiftAngle = 0, shiftDamping = 3, XShiftAngle = 0;
  float fieldOfView = 0, fieldOfViewDamping = 10, farClipPlane = 0, farDamping = 10;
  bool isFollowTarget = true, isAutoRotate = true, useOrthographic = false;
  float size = 0, aniSpeed = 5;
  Ref<SceneObject> lookAtObj;
  Vec3 lookAtPos;         // used if `lookAtObj` isn't set
  bool needBack = false;  // restores the old settings after `waitTime` seconds
  float waitTime = 0;
  bool needBackOnExit = false;  // restores the old settings when the state is left, unless this has already happened
  float backAniSpeed = 0;

  void enter() override {
    phase = Waiting;
    timer = 0;
    if (startTime < 0.01f) change();
  }
  void step(float seconds) override {
    timer += seconds;
    if (phase == Waiting && timer >= startTime)
      change();
    else if (phase == Changed && timer >= waitTime)
      restoreCamera();
  }
  void exit() override {
    if (needBackOnExit && phase == Changed) restoreCamera();
    if (CameraFollow::Instance) CameraFollow::Instance->EndForceLookAt();
  }

 private:
  enum { Waiting, Changed, Back } phase = Waiting;

  void change() {
    auto rig = CameraFollow::Instance;
    if (!rig) return end();
    before = rig->currentParameterSet();
    rig->ChanageCameraAttri(wanted());
    if (lookAtObj)
      rig->StartForceLookAt(lookAtObj);
    else if (isSet(&lookAtPos))
      rig->StartForceLookAt(lookAtPos);
    phase = Changed;
    timer = 0;
    if (!needBack) end();
  }
  ChangeCameraAttri wanted() const {
    ChangeCameraAttri to;
    to.distance = distance, to.distanceDamping = distanceDamping;
    to.height = height, to.heightDamping = heightDamping;
    to.targetPos = targetPos, to.targetPosDamping = targetPosDamping;
    to.targetRot = targetRot, to.targetRotDamping = targetRotDamping;
    to.shiftAngle = shiftAngle, to.shiftDamping = shiftDamping, to.XShiftAngle = XShiftAngle;
    to.fieldOfView = fieldOfView, to.fieldOfViewDamping = fieldOfViewDamping;
    to.farClipPlane = farClipPlane, to.farDamping = farDamping;
    to.isFollowTarget = isFollowTarget, to.isAutoRotate = isAutoRotate;
    to.useOrthographic = useOrthographic, to.size = size, to.aniSpeed = aniSpeed;
    return to;
  }
  void restoreCamera() {
    phase = Back;
    auto rig = CameraFollow::Instance;
    if (!rig) return;
    rig->ChanageCameraAttri(before);
    rig->aniSpeed = backAniSpeed;
    rig->EndForceLookAt();
  }
  float timer = 0;
  ChangeCameraAttri before;
};
REGISTER(CameraChange)

// Moves the camera to an object, turns it towards another one, and optionally moves it back:
//   <MainCameraMoveAndRot targetObj="Eye" moveTime="1" lookAtObj="Model" lookAtTime="1" GoBackAfterFinish="true"
//                         waitTime="1.5" moveBackTime="0.6" lookBackTime="0.6" finishEvent="追赶"/>
struct MainCameraMoveAndRot : Action {
  ACTION(MainCameraMoveAndRot, startTime, targetObj, moveTime, lookAtObj, lookAtTime, finishEvent, GoBackAfterFinish,
         waitTime, followTargetWhenWait, followLookAtWhenWait, moveBackTime, lookBackTime)
  float startTime = 0;  // seconds until the movement starts; pauses don't count
  Ref<SceneObject> targetObj, lookAtObj;
  float moveTime = 0, lookAtTime = 0;  // in seconds; 0 jumps straight to the end
  Ref<Graph::State> finishEvent;
  bool GoBackAfterFinish = false;
  float waitTime = 0;  // seconds before the camera moves back
  bool followTargetWhenWait = false, followLookAtWhenWait = false;
  float moveBackTime = 0, lookBackTime = 0;

  void enter() override {
    camera = Camera::main();
    timer = 0;
    isStarted = false;
  }
  void step(float seconds) override {
    if (!camera || !Master::IsGameRun()) return;
    if (!isStarted) {
      if ((timer += seconds) >= startTime) start();
      return;
    }
    switch (phase) {
      case Go: return fly(seconds);
      case Wait: return wait(seconds);
      case Back: return flyBack(seconds);
    }
  }
  void exit() override {
    if (std::exchange(isStarted, false)) setRigEnabled(true);
  }

 private:
  enum { Go, Back, Wait } phase = Go;
  SceneObject& eye() const { return camera->object(); }
  static void setRigEnabled(bool isOn) {
    if (CameraFollow::Instance) CameraFollow::Instance->Enable = isOn;
  }

  void start() {
    isStarted = true;
    setRigEnabled(false);
    from = eye().position();
    fromForward = eye().forward();
    phase = Go;
    moveTimer = lookTimer = 0;
    if (targetObj && moveTime == 0) eye().setPosition(targetObj->position());
    if (lookAtObj && lookAtTime == 0) eye().lookAt(lookAtObj->position());
  }
  void fly(float seconds) {
    bool hasArrived = false;
    if (targetObj) {
      moveTimer += seconds;
      float way = moveTime > 0 ? std::min(moveTimer / moveTime, 1.f) : 1;
      eye().setPosition(lerp(from, targetObj->position(), way));
      hasArrived = way == 1;
    }
    if (lookAtObj && lookTimer < lookAtTime) {
      lookTimer += seconds;
      eye().setForward(lerp(fromForward, offsetToLookTarget(), clamp01(lookTimer / lookAtTime)));
    } else if (lookAtObj) {
      eye().lookAt(lookAtObj->position());
      hasArrived |= !targetObj;
    }
    if (!hasArrived) return;
    if (!GoBackAfterFinish) return finish();
    phase = Wait;
    waitTimer = 0;
    if (waitTime <= 0) beginReturn();
  }
  Vec3 offsetToLookTarget() const { return lookAtObj->position() - eye().position(); }
  void wait(float seconds) {
    waitTimer += seconds;
    if (followTargetWhenWait && targetObj) eye().setPosition(targetObj->position());
    if (followLookAtWhenWait && lookAtObj) eye().lookAt(lookAtObj->position());
    if (waitTimer >= waitTime) beginReturn();
  }
  void beginReturn() {
    phase = Back;
    moveTimer = moveBackTime;
    lookTimer = lookBackTime;
    if (lookAtObj) lookForward = offsetToLookTarget();
    if (moveBackTime == 0) eye().setPosition(from);
    if (lookBackTime == 0) eye().setForward(fromForward);
  }
  void flyBack(float seconds) {
    bool isBack = false;
    if (targetObj) {
      moveTimer -= seconds;
      float way = moveBackTime > 0 ? std::max(moveTimer / moveBackTime, 0.f) : 0;
      eye().setPosition(lerp(from, targetObj->position(), way));
      isBack = way == 0;
    }
    if (lookAtObj) {
      lookTimer -= seconds;
      float way = lookBackTime > 0 ? std::max(lookTimer / lookBackTime, 0.f) : 0;
      eye().setForward(lerp(fromForward, lookForward, way));
      isBack |= way == 0 && !targetObj;
    }
    if (isBack) finish();
  }
  void finish() {
    isStarted = false;
    setRigEnabled(true);
    end();
    changeState(finishEvent);
  }

  Ref<Camera> camera;
  bool isStarted = false;
  float timer = 0, moveTimer = 0, lookTimer = 0, waitTimer = 0;
  Vec3 from, fromForward, lookForward;
};
REGISTER(MainCameraMoveAndRot)

}  // namespace game
