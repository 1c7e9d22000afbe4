// Camera changes of event triggers, and recorded camera parameters.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct ChangeCameraAttriInfoData : IDataSerializable {
  int ConfigId = 0;
  float distance = 10, height = 5, shiftAngle = 0, XShiftAngle = 0, lookHeight = 0, followTargetFix_Z = 0,
        fieldOfView = 0, farClipPlane = 0;
  bool useOrthographic = false;
  float size = 0, aniSpeed = 0, fixPlayerModelScale = 1;
  Vec3 targetPos, targetRot;
  float targetPosDamping = 10, targetRotDamping = 3, fieldOfViewDamping = 10, farDamping = 10, distanceDamping = 10,
        heightDamping = 1, shiftDamping = 3;
  bool isFollowTarget = true, isAutoRotate = true;
  DataText configName = "相机参数";

  void Serialize(DataSerializer&) override;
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
