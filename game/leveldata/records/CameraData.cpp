/*
 * Sets the starting values of new camera settings and lists the stored fields of both camera
 * records. The constructor runs before a record is read, so its values remain for keys that a file
 * lacks.
 */
#include "game/leveldata/records/CameraData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

REGISTER(CameraParam)
REGISTER(ChangeCameraAttriInfoData)

ChangeCameraAttriInfoData::ChangeCameraAttriInfoData() {
  // These fields belong to CameraParam, so they can't be set in this constructor's initialiser
  // list. fieldOfView and farClipPlane stay 0.
  distance = 10;
  height = 5;
  targetPosDamping = fieldOfViewDamping = farDamping = distanceDamping = 10;
  heightDamping = 1;
  targetRotDamping = shiftDamping = 3;
}

// Includes the inherited fields, because CameraParam has no Serialize of its own.
RECORD_KEYS(ChangeCameraAttriInfoData, ConfigId, distance, height, shiftAngle, XShiftAngle, lookHeight,
            followTargetFix_Z, fieldOfView, farClipPlane, useOrthographic, size, aniSpeed, fixPlayerModelScale,
            targetPos, targetRot, targetPosDamping, targetRotDamping, fieldOfViewDamping, farDamping, distanceDamping,
            heightDamping, shiftDamping, isFollowTarget, isAutoRotate, configName)

RECORD_KEYS(CameraParameterRecorderData, name, localPosition, localRotation, localScale, type, distance, height,
            shiftAngle, distanceDamping, heightDamping, shiftDamping, isFollowTarget, isLerpDamping, lerpDamping,
            isAutoReset, duration, isAutoRotate, restorePreParam, colliderCenter, colliderRadius, fileOfView,
            farClipPlane, targetPos, targetRot, targetPosDamping, targetRotDamping, fieldOfViewDamping, farDamping,
            restoreDemping)

}  // namespace game
