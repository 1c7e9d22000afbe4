// Camera settings: the set that steers a run's camera, changes of it, and recorded parameters.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

// Steers the camera of a run. Dampings are approach rates a second, scaled by the rig's animation speed.
struct CameraParam {
  RECORD(CameraParam, distance, height, shiftAngle, XShiftAngle, distanceDamping, shiftDamping, heightDamping,
         isFollowTarget, isAutoRotate, fieldOfView, farClipPlane, targetPos, targetRot, targetPosDamping,
         targetRotDamping, fieldOfViewDamping, farDamping, useOrthographic)
  virtual ~CameraParam() = default;
  void Clone(const CameraParam& param) { *this = param; }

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
};

// A change to another set, as an event trigger brings it.
struct ChangeCameraAttriInfoData : CameraParam, IDataSerializable {
  RECORD_OF(ChangeCameraAttriInfoData, CameraParam, ConfigId, configName, lookHeight, followTargetFix_Z, size, aniSpeed,
            fixPlayerModelScale)
  ChangeCameraAttriInfoData();
  void DeSerialize(const ChangeCameraAttriInfoData& info) { *this = info; }
  void Serialize(DataSerializer&) override;

  int ConfigId = 0;
  std::string configName = "相机参数";  // by which a level step selects the change
  float lookHeight = 0, followTargetFix_Z = 0, size = 0;
  float aniSpeed = 0;             // the rig's while the change is in force; 0 stops every approach
  float fixPlayerModelScale = 1;  // resizes the hero's model when a level step starts the change
};
using ChangeCameraAttriInfoFactory = DefaultDataSerializableFactory<ChangeCameraAttriInfoData>;

struct CameraParameterRecorderData : IDataSerializable {
  DataText name;
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int type = 0;
  float distance = 0, height = 0, shiftAngle = 0, distanceDamping = 0, heightDamping = 0, shiftDamping = 0;
  bool isFollowTarget = false, isLerpDamping = false;
  float lerpDamping = 0;
  bool isAutoReset = false;
  float duration = 0;
  bool isAutoRotate = false, restorePreParam = false;
  Vec3 colliderCenter;
  float colliderRadius = 0, fileOfView = 0, farClipPlane = 0;
  Vec3 targetPos, targetRot;
  float targetPosDamping = 0, targetRotDamping = 0, fieldOfViewDamping = 0, farDamping = 0;
  bool restoreDemping = false;

  void Serialize(DataSerializer&) override;
};
using CameraParameterRecorderFactory = DefaultDataSerializableFactory<CameraParameterRecorderData>;

}  // namespace game
