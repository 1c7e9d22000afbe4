#include "game/camera/CameraParameterRecorder.h"

#include "game/camera/CameraFollow.h"

namespace game {

REGISTER(CameraParameterRecorder)

void CameraParameterRecorder::RestoreCameraParam() {
  CameraParam param;
  param.distanceDamping = distanceDamping;
  param.shiftDamping = shiftDamping;
  param.heightDamping = heightDamping;
  param.targetPosDamping = targetPosDamping;
  param.targetRotDamping = targetRotDamping;
  param.fieldOfViewDamping = fieldOfViewDamping;
  param.farDamping = farDamping;
  if (auto rig = CameraFollow::Instance) rig->RestoreCameraParam(param, false);
}

}  // namespace game
