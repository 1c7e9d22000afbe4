// The camera rig: an object that follows the hero during a run and carries the main camera. Parameter sets
// (CameraParam) define its distance, height, angles and so on. When they change, the camera moves smoothly to the new
// values.
#pragma once
#include "engine/core/Names.h"
#include "game/camera/CameraEffects.h"
#include "game/camera/CameraParam.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
class Clip;
class ClipPlayer;
class HighlightEffect;
}  // namespace engine

namespace game {

class PlayerControl;

class CameraFollow final : public Component {
 public:
  COMPONENT(CameraFollow, Component, Instance, target, tr, cam, SceneUICam, highlightEffect, useHighlight, animTrans,
            skyBox, changeCameraAttris, levelCompleteAnims, fogColor, initParam, targetparam, tempParam, distance,
            height, shiftAngle, xShiftAngle, distanceDamping, heightDamping, shiftDamping, isFollowTarget, isAutoRotate,
            fieldOfView, farClipPlane, targetPos, targetRot, targetPosDamping, targetRotDamping, fieldOfViewDamping,
            farDamping, aniSpeed, disMulti, heightMulti, targetDisMulti, targetHeightMulti, currentDistance,
            currentHeight, followPercent, shakeOffset, Enable, needStopCameraChange, closeTarget, useForceLookAt,
            isFocus, stopCameraFocus, dontUseCameraFocus, viewFocusPercent, viewFocusSpeed, completeAnimID,
            isSpecialCam, ChanageCameraAttri, RestoreCameraAttri, CameraWillStopMove, CameraHasStopMove,
            MediumCameraShake, StartHighJumpEffect, StopHighJumpEffect, StartCameraFocus, StopCameraFocus,
            EndForceLookAt, SetCompleteAnimID, OnMissionComplete, PlayAnim, StopCameraAni, PlayCallMechCameraMove,
            Disable, NeedChangeOrthographic, SetSlopeCamera, SetCameraState, ShowFog, ShowSkyBox)
  // Runs after other components, a few of which move the hero in `onLateFrame`. Usually, he moves in `onFrame`.
  static constexpr int order = 10;
  void onCreate() override;
  void onLateFrame() override;

  // ---- Parameter sets ----
  void replaceCameraParam(const CameraParam& param, bool isReplace, float keepTime);
  void ChanageCameraAttri(const ChangeCameraAttri& cameraAttri);
  // Returns the current parameter set, which `restoreParameterSet` can restore.
  ChangeCameraAttri currentParameterSet() const;
  void restoreParameterSet(const ChangeCameraAttri& kept);
  void RefreshAttris(const CameraParam& targetparam);
  void RestoreCameraAttri();  // restores the parameter set from the start of the scene
  bool CameraWillStopMove() const { return hasSettledWithin(1); }
  bool CameraHasStopMove() const { return hasSettledWithin(0.2f); }

  // ---- Effects ----
  void ShakeCamera();  // a light shake
  void ShakeCamera(float len, float intensity);
  void MediumCameraShake();
  void StartHighJumpEffect();
  void StopHighJumpEffect();

  // ---- Narrowing the view while the hero aims ----
  void StartCameraFocus();
  void StopCameraFocus();

  // ---- Looking at something other than the target ----
  void StartForceLookAt(Ref<SceneObject> obj);
  void StartForceLookAt(Vec3 pos);
  void EndForceLookAt() { useForceLookAt = false; }

  // ---- The end of a level, and animation clips ----
  void SetCompleteAnimID(int id) { completeAnimID = id; }
  void OnMissionComplete();
  void PlayAnim(int id);  // the rig doesn't follow the hero while the clip is playing
  void StopCameraAni() { needStopCameraChange = false; }
  float PlayCallMechCameraMove();  // returns the length of the clip "kaichang" in seconds, but doesn't play it

  // ---- Fog and sky ----
  void SetCameraState(int sceneID, float delay);  // `sceneID` is the road's theme: 1 shows the sky, 2 shows fog
  void ShowFog(float delay);                      // fades in the fog after `delay` seconds; cancels ShowSkyBox
  void ShowSkyBox();                              // fades out the fog and shows `skyBox`; cancels ShowFog

  // ---- Flights along a path, during which `cameraSplineEvt` moves the camera ----
  void EndFlight();        // ends the current flight, if there is one
  void MoveRigToCamera();  // moves the rig to the camera and follows the hero from there

  // ---- Switches ----
  void Disable() { Enable = false; }
  void PlayAnimation(Ref<Clip>) { Enable = false; }
  // Changes the projection when the camera has almost reached the values of its parameter set.
  void NeedChangeOrthographic(bool useOrthographic, float size);
  void SetSpecialShow(Vec3 cameraPos, bool isBack, float posSpeed, float rotSpeed);
  void SetSlopeCamera();

  // ---- Functions that do nothing, although some are still called ----
  void SetCameraAttribute(int /*attriID*/, bool /*beQuick*/) {}
  void RestoreCameraParam(const CameraParam&, bool /*restoreDemping*/) {}
  void SetShowMonsterIntro(Vec3 /*introCameraPos*/, Quat /*introCameraRot*/, bool /*isBack*/) {}
  void SetFarClip() {}
  void CalculateTempAttribute() {}
  void UpdatelerpDamping() {}

  static inline Ref<CameraFollow> Instance;

  // ---- Set by the scene, or found at the start ----
  Ref<SceneObject> target;  // the hero's child object "cameraTarget", which the camera follows
  Ref<SceneObject> tr;      // the rig itself
  Ref<Camera> cam;          // the main camera, a child of the rig
  Ref<Camera> SceneUICam;   // a second camera, which is disabled at the start
  Ref<ClipPlayer> _animation;
  Ref<CameraEffects> cameraEffect;
  Ref<HighlightEffect> highlightEffect;
  bool useHighlight = false;
  Ref<SceneObject> animTrans;  // copies the roll of `target` except in flights; upright while `useForceLookAt` is true
  Ref<PlayerControl> player;
  Ref<SceneObject> skyBox;
  std::vector<ChangeCameraAttri> changeCameraAttris;  // parameter sets for the end of a level
  std::vector<Ref<Clip>> levelCompleteAnims;
  Colour fogColor;

  // ---- Parameter sets: from the start of the scene, current, and previous ----
  CameraParam initParam, targetparam, tempParam;

  // ---- Target values ----
  float distance = 10, height = 5, shiftAngle = 0, xShiftAngle = 0;
  float distanceDamping = 10, heightDamping = 2, shiftDamping = 3;
  bool isFollowTarget = true, isAutoRotate = true;
  float fieldOfView = 60, farClipPlane = 600;
  Vec3 targetPos, targetRot;
  float targetPosDamping = 0, targetRotDamping = 0, fieldOfViewDamping = 1, farDamping = 1;
  float aniSpeed = 1, initAniSpeed = 1, preAniSpeed = 0;  // speed factor of transitions: current, initial, previous
  float disMulti = 1, heightMulti = 1, targetDisMulti = 1, targetHeightMulti = 1;

  // ---- Current values ----
  float currentDistance = 0, currentHeight = 0, currentYRotationAngle = 0, currentXRotationAngle = 0, currentShift = 0;
  float followPercent = 0;  // fraction of the remaining distance that the rig covers each frame
  Vec3 shakeOffset;

  // ---- Switches ----
  bool Enable = true;  // if false, the rig stays where it is, so that other code can move it
  bool needStopCameraChange = false;
  bool closeTarget = false;  // if true, `target` keeps its position and rotation relative to the hero
  bool useForceLookAt = false;
  bool isFocus = false, stopCameraFocus = false, dontUseCameraFocus = false;
  float viewFocusPercent = 1, viewFocusSpeed = 0;
  int completeAnimID = 0;
  Vec3 specialCamPos;
  bool isSpecialCam = false, isBack = false;
  float SpecialCamChangePosSpeed = 0;
  float slope_start_height = 0, slope_target_height = 0;
  CallBack_Bool_V cameraSplineEvt;  // moves the camera during a flight; returns true when the flight ends

 private:
  void findParts();
  void placeBehindTarget();
  void captureInitParam();
  void easeTarget(float rate);  // `rate` is the length of the frame multiplied by `aniSpeed`
  void easeValues(float rate);
  void recalculateOffsets();
  void easeLens(float rate);
  Vec3 directions() const;  // the result is multiplied by `currentDistance` to place the rig
  void updateGoalPosition();
  void move(float rate);
  void turn(float rate);
  Quat forcedLookRotation(Vec3 direction) const;
  float targetHeight_ = 0;  // height of the target in the last frame
  void slideSideways();
  void applyGameMode();
  void roll(float rate);
  void applyPendingProjection();
  void updateFlight();
  void clearFlight();
  bool hasSettledWithin(float tolerance) const;
  void stopFogFades();
  Routine fadeInFog(float delay);
  Routine fadeOutFog();

  Vec3 pos, temptargetPos;  // `pos` is the target's position; the rig moves towards `temptargetPos`
  bool isResetPos = false;  // if true, the current distance, height and shift are recalculated from the rig's position
  float uptime = 0;         // progress of the zoom in `GameMode::Fly`: 0 at the start, 0.5 at the end
  bool needChangeOrthographic = false, needUseOrthographic = false;
  float OrthographicSize = 0;
  Ref<SceneObject> forceLookAtObj;
  Vec3 forceLookAtPos;
  float focusPreView = 0, focusPreSpeed = 0;
};

}  // namespace game
