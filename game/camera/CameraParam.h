// Requests to change the sets that steer the camera of a run.
#pragma once
#include "game/leveldata/records/CameraData.h"

namespace game {

using ChangeCameraAttriInfo = ChangeCameraAttriInfoData;  // is stored as it is used

struct ChangeCameraAttri : ChangeCameraAttriInfo {
  RECORD_OF(ChangeCameraAttri, ChangeCameraAttriInfoData)
  ChangeCameraAttri();
  explicit ChangeCameraAttri(const CameraParam&);
  explicit ChangeCameraAttri(const ChangeCameraAttriInfo& info) : ChangeCameraAttriInfo(info) {}

  void StartUpdate(float oriScale);  // oriScale: the hero model's present scale
};

}  // namespace game
