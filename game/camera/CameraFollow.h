// The rig that carries the run's camera behind the hero. What it does is set by parameter sets; their values
// are approached, not jumped to.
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
  static constexpr int order = 10;  // after what else moves the hero in the late phase
  void onCreate() override;
  void onLateFrame() override;

  // ---- Parameter sets ----
  void replaceCameraParam(const CameraParam& param, bool isReplace, float keepTime);
  void ChanageCameraAttri(const ChangeCameraAttri& cameraAttri);
  ChangeCameraAttri presentAttri() const;  // to keep, and go back to
  void goBackTo(const ChangeCameraAttri& kept);
  void RefreshAttris(const CameraParam& targetparam);
  void RestoreCameraAttri();  // to the set that the scene began with
  bool CameraWillStopMove() const { return isWithin(1); }
  bool CameraHasStopMove() const { return isWithin(0.2f); }

  // ---- Effects ----
  void ShakeCamera();  // lightly
  void ShakeCamera(float len, float intensity);
  void MediumCameraShake();
  void StartHighJumpEffect();
  void StopHighJumpEffect();

  // ---- Aiming: a narrower view ----
  void StartCameraFocus();
  void StopCameraFocus();

  // ---- Looking at something else than the target ----
  void StartForceLookAt(Ref<SceneObject> obj);
  void StartForceLookAt(Vec3 pos);
  void EndForceLookAt() { useForceLookAt = false; }

  // ---- The level's end, and clips of the rig's own ----
  void SetCompleteAnimID(int id) { completeAnimID = id; }
  void OnMissionComplete();
  void PlayAnim(int id);  // the follow rests meanwhile
  void StopCameraAni() { needStopCameraChange = false; }
  float PlayCallMechCameraMove();  // the length of the clip "kaichang" in seconds

  // ---- Fog and sky ----
  void SetCameraState(int sceneID, float delay);  // as the road's theme asks
  void ShowFog(float delay);                      // these two end each other
  void ShowSkyBox();

  // ---- Flights along a path move the camera by `cameraSplineEvt` ----
  void EndFlight();       // before another begins
  void TakeCameraBack();  // the rig goes on from where the camera is now

  // ---- Switches ----
  void Disable() { Enable = false; }
  void PlayAnimation(Ref<Clip>) { Enable = false; }
  void NeedChangeOrthographic(bool useOrthographic, float size);  // once the camera has nearly come to rest
  void SetSpecialShow(Vec3 cameraPos, bool isBack, float posSpeed, float rotSpeed);
  void SetSlopeCamera();

  // ---- Without effect on this rig; level steps and waves call some ----
  void SetCameraAttribute(int /*attriID*/, bool /*beQuick*/) {}
  void RestoreCameraParam(const CameraParam&, bool /*restoreDemping*/) {}
  void SetShowMonsterIntro(Vec3 /*introCameraPos*/, Quat /*introCameraRot*/, bool /*isBack*/) {}
  void SetFarClip() {}
  void CalculateTempAttribute() {}
  void UpdatelerpDamping() {}

  static inline Ref<CameraFollow> Instance;

  // ---- Set by the scene, or found at the start ----
  Ref<SceneObject> target;  // the hero's camera target
  Ref<SceneObject> tr;      // the rig itself
  Ref<Camera> cam;          // the main camera, below the rig
  Ref<Camera> SceneUICam;   // shares the view the scene begins with, and is switched off
  Ref<ClipPlayer> _animation;
  Ref<CameraEffects> cameraEffect;
  Ref<HighlightEffect> highlightEffect;
  bool useHighlight = false;
  Ref<SceneObject> animTrans;  // rolls with the target
  Ref<PlayerControl> player;
  Ref<SceneObject> skyBox;
  std::vector<ChangeCameraAttri> changeCameraAttris;  // views of the level's end
  std::vector<Ref<Clip>> levelCompleteAnims;
  Colour fogColor;

  // ---- The sets: what the scene began with, what is steered towards, what was before that ----
  CameraParam initParam, targetparam, tempParam;

  // ---- The values steered towards ----
  float distance = 10, height = 5, shiftAngle = 0, xShiftAngle = 0;
  float distanceDamping = 10, heightDamping = 2, shiftDamping = 3;
  bool isFollowTarget = true, isAutoRotate = true;
  float fieldOfView = 60, farClipPlane = 600;
  Vec3 targetPos, targetRot;
  float targetPosDamping = 0, targetRotDamping = 0, fieldOfViewDamping = 1, farDamping = 1;
  float aniSpeed = 1, initAniSpeed = 1, preAniSpeed = 0;  // scales every approach
  float disMulti = 1, heightMulti = 1, targetDisMulti = 1, targetHeightMulti = 1;

  // ---- Where it has got to ----
  float currentDistance = 0, currentHeight = 0, currentYRotationAngle = 0, currentXRotationAngle = 0, currentShift = 0;
  float followPercent = 0;  // how far it jumps to its goal each frame
  Vec3 shakeOffset;

  // ---- Switches ----
  bool Enable = true;  // off while others move the camera
  bool needStopCameraChange = false;
  bool closeTarget = false;  // leaves the camera target where it is
  bool useForceLookAt = false;
  bool isFocus = false, stopCameraFocus = false, dontUseCameraFocus = false;
  float viewFocusPercent = 1, viewFocusSpeed = 0;
  int completeAnimID = 0;
  Vec3 specialCamPos;
  bool isSpecialCam = false, isBack = false;
  float SpecialCamChangePosSpeed = 0;
  float slope_start_height = 0, slope_target_height = 0;
  CallBack_Bool_V cameraSplineEvt;  // called after each follow, until it gives true

 private:
  void findParts();
  void placeBehindTarget();
  void captureInitParam();
  void easeTarget(float rate);  // rates: the frame time by the animation speed
  void easeValues(float rate);
  void resetFromPosition();
  void easeLens(float rate);
  Vec3 directions() const;  // of yaw and pitch, together
  void findGoal();
  void move(float rate);
  void turn(float rate);
  Quat lookAtForced(Vec3 direction) const;
  float targetHeight_ = 0;  // in the last frame
  void slideSideways();
  void applyGameMode();
  void roll(float rate);
  void changeProjection();
  void callSpline();
  void forgetFlight();
  bool isWithin(float tolerance) const;
  void stopFogAndSky();
  Routine drawFog(float delay);
  Routine drawSky();

  Vec3 pos, temptargetPos;  // the target's place, and the rig's goal
  bool isResetPos = false;  // to go on from where the rig stands
  float uptime = 0;         // seconds of flight, slowed
  bool needChangeOrthographic = false, needUseOrthographic = false;
  float OrthographicSize = 0;
  Ref<SceneObject> forceLookAtObj;
  Vec3 forceLookAtPos;
  float focusPreView = 0, focusPreSpeed = 0;
};

}  // namespace game
