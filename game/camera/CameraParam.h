// Parameter sets that steer the camera of a run, and requests to change them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Dampings are approach rates a second, scaled by the rig's animation speed.
struct CameraParam {
  RECORD(CameraParam, distance, height, shiftAngle, XShiftAngle, distanceDamping, shiftDamping, heightDamping,
         isFollowTarget, isAutoRotate, fieldOfView, farClipPlane, targetPos, targetRot, targetPosDamping,
         targetRotDamping, fieldOfViewDamping, farDamping, useOrthographic)
  float distance = 0;                     // behind the camera target
  float height = 0;                       // along the target's up axis
  float shiftAngle = 0, XShiftAngle = 0;  // yaw and pitch of the view around the target
  float distanceDamping = 0, shiftDamping = 0, heightDamping = 0;
  bool isFollowTarget = true;  // the position follows the target
  bool isAutoRotate = true;    // the rotation turns to look at it
  float fieldOfView = 0, farClipPlane = 0;
  Vec3 targetPos, targetRot;  // where the hero's camera target is pulled to, in its parent
  float targetPosDamping = 0, targetRotDamping = 0, fieldOfViewDamping = 0, farDamping = 0;
  bool useOrthographic = false;  // carried, not applied

  void Clone(const CameraParam& param) { *this = param; }
  void Clone(const struct ChangeCameraAttri& param);
};

// What a change and its stored form have in common.
struct CameraChangeValues {
  RECORD(CameraChangeValues, ConfigId, configName, distance, height, shiftAngle, XShiftAngle, lookHeight,
         followTargetFix_Z, fieldOfView, farClipPlane, useOrthographic, size, aniSpeed, fixPlayerModelScale, targetPos,
         targetRot, targetPosDamping, targetRotDamping, fieldOfViewDamping, farDamping, distanceDamping, heightDamping,
         shiftDamping, isFollowTarget, isAutoRotate)
  int ConfigId = 0;
  std::string configName = "相机参数";  // by which a level step selects the change
  float distance = 10, height = 5, shiftAngle = 0, XShiftAngle = 0, lookHeight = 0, followTargetFix_Z = 0,
        fieldOfView = 0, farClipPlane = 0;
  bool useOrthographic = false;
  float size = 0;
  float aniSpeed = 0;             // the rig's while the change is in force; 0 stops every approach
  float fixPlayerModelScale = 1;  // resizes the hero's model when a level step starts the change
  Vec3 targetPos, targetRot;
  float targetPosDamping = 10, targetRotDamping = 3, fieldOfViewDamping = 10, farDamping = 10, distanceDamping = 10,
        heightDamping = 1, shiftDamping = 3;
  bool isFollowTarget = true, isAutoRotate = true;
};

struct ChangeCameraAttriInfo : CameraChangeValues {  // as trigger records store it
  RECORD_OF(ChangeCameraAttriInfo, CameraChangeValues)
  void DeSerialize(const ChangeCameraAttri& info);
};

struct ChangeCameraAttri : CameraChangeValues {
  RECORD_OF(ChangeCameraAttri, CameraChangeValues)
  ChangeCameraAttri();
  explicit ChangeCameraAttri(const CameraParam&);
  explicit ChangeCameraAttri(const ChangeCameraAttriInfo&);

  void DeSerialize(const ChangeCameraAttriInfo& info);
  void StartUpdate(float oriScale);  // oriScale: the hero model's present scale
};

}  // namespace game
