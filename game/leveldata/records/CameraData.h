// The camera's settings during a run, and the records that change them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

// The camera's settings during a run. The damping values define how fast the camera approaches new settings: the
// higher, the faster. They are multiplied by the camera's animation speed.
struct CameraParam {
  RECORD(CameraParam, distance, height, shiftAngle, XShiftAngle, distanceDamping, shiftDamping, heightDamping,
         isFollowTarget, isAutoRotate, fieldOfView, farClipPlane, targetPos, targetRot, targetPosDamping,
         targetRotDamping, fieldOfViewDamping, farDamping, useOrthographic)
  virtual ~CameraParam() = default;
  void Clone(const CameraParam& param) { *this = param; }

  // If `shiftAngle` and `XShiftAngle` are 0, the camera is normally twice this distance behind the target.
  float distance = 0;
  float height = 0;                       // height above the target, along its up axis
  float shiftAngle = 0, XShiftAngle = 0;  // about twice the camera's yaw and pitch around the target, in degrees
  float distanceDamping = 0, shiftDamping = 0, heightDamping = 0;
  bool isFollowTarget = true;  // whether the camera moves along with the target
  bool isAutoRotate = true;    // whether the camera turns to look at the target
  float fieldOfView = 0, farClipPlane = 0;
  Vec3 targetPos, targetRot;  // position and rotation of the camera's target, relative to its parent
  float targetPosDamping = 0, targetRotDamping = 0, fieldOfViewDamping = 0, farDamping = 0;
  bool useOrthographic = false;  // stored, but not used
};

// New camera settings, for example from a level script.
struct ChangeCameraAttriInfoData : CameraParam, IDataSerializable {
  RECORD_OF(ChangeCameraAttriInfoData, CameraParam, ConfigId, configName, lookHeight, followTargetFix_Z, size, aniSpeed,
            fixPlayerModelScale)
  ChangeCameraAttriInfoData();
  void DeSerialize(const ChangeCameraAttriInfoData& info) { *this = info; }
  void Serialize(DataSerializer&) override;

  int ConfigId = 0;
  std::string configName = "相机参数";  // level scripts select the settings by this name
  float lookHeight = 0, followTargetFix_Z = 0, size = 0;
  float aniSpeed = 0;  // the camera's new animation speed; 0 keeps the camera from approaching the new settings
  float fixPlayerModelScale = 1;  // level scripts also scale the hero's model by this factor
};
using ChangeCameraAttriInfoFactory = DefaultDataSerializableFactory<ChangeCameraAttriInfoData>;

struct CameraParameterRecorderData : IDataSerializable {  // stored, but not used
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
