// A request to change the parameters of the run's camera (see CameraFollow.h).
#pragma once
#include "game/leveldata/records/CameraData.h"

namespace game {

using ChangeCameraAttriInfo = ChangeCameraAttriInfoData;

struct ChangeCameraAttri : ChangeCameraAttriInfo {
  RECORD_OF(ChangeCameraAttri, ChangeCameraAttriInfoData)
  ChangeCameraAttri();
  explicit ChangeCameraAttri(const CameraParam&);
  explicit ChangeCameraAttri(const ChangeCameraAttriInfo& info) : ChangeCameraAttriInfo(info) {}

  void StartUpdate(float oriScale);  // `oriScale` is the current scale of the hero's model
};

}  // namespace game
