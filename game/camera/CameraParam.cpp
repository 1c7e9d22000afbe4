#include "game/camera/CameraParam.h"

#include "game/camera/CameraFollow.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"

namespace game {

REGISTER(ChangeCameraAttri)

ChangeCameraAttri::ChangeCameraAttri() {
  distance = 3;
  lookHeight = 5;
  fieldOfView = 70;
  farClipPlane = 600;
  size = 1;
  aniSpeed = 5;
  targetPos = {0, 8, -2.5f};
  targetRot = {-30, 0, 0};
  targetPosDamping = targetRotDamping = 5;
  fieldOfViewDamping = 0;
  shiftDamping = 5;
}
ChangeCameraAttri::ChangeCameraAttri(const CameraParam& param) {
  aniSpeed = 5;
  Clone(param);
}

void ChangeCameraAttri::StartUpdate(float oriScale) {
  if (auto player = PlayerControl::Instance(); player && player->playerModelCtrl)
    player->playerModelCtrl->ChangeModelScale(fixPlayerModelScale * oriScale);
  if (auto rig = CameraFollow::Instance) rig->ChanageCameraAttri(*this);
}

}  // namespace game
