// Camera values recorded at a place of the road.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CameraParameterRecorder final : public Component {
 public:
  COMPONENT(CameraParameterRecorder, Component, distanceDamping, shiftDamping, heightDamping, targetPosDamping,
            targetRotDamping, fieldOfViewDamping, farDamping, RestoreCameraParam)
  float distanceDamping = 10, shiftDamping = 3, heightDamping = 1, targetPosDamping = 10, targetRotDamping = 3,
        fieldOfViewDamping = 10, farDamping = 10;

  void TriggerResult() {}     // an obstacle with a camera of its own was touched
  void RestoreCameraParam();  // once the acceleration or bounce it belongs to is over
};

}  // namespace game
