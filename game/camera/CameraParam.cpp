#include "game/camera/CameraParam.h"

#include "game/camera/CameraFollow.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"

namespace game {

REGISTER(CameraParam)
REGISTER(CameraChangeValues)
REGISTER(ChangeCameraAttriInfo)
REGISTER(ChangeCameraAttri)

namespace {

template <class From, class To> void copySet(const From& from, To& to) {  // what sets and changes have in common
  to.distance = from.distance;
  to.height = from.height;
  to.shiftAngle = from.shiftAngle;
  to.XShiftAngle = from.XShiftAngle;
  to.distanceDamping = from.distanceDamping;
  to.shiftDamping = from.shiftDamping;
  to.heightDamping = from.heightDamping;
  to.isFollowTarget = from.isFollowTarget;
  to.isAutoRotate = from.isAutoRotate;
  to.fieldOfView = from.fieldOfView;
  to.farClipPlane = from.farClipPlane;
  to.targetPos = from.targetPos;
  to.targetRot = from.targetRot;
  to.targetPosDamping = from.targetPosDamping;
  to.targetRotDamping = from.targetRotDamping;
  to.fieldOfViewDamping = from.fieldOfViewDamping;
  to.farDamping = from.farDamping;
  to.useOrthographic = from.useOrthographic;
}

}  // namespace

void CameraParam::Clone(const ChangeCameraAttri& param) { copySet(param, *this); }

void ChangeCameraAttriInfo::DeSerialize(const ChangeCameraAttri& info) { CameraChangeValues::operator=(info); }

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
  copySet(param, *this);
}
ChangeCameraAttri::ChangeCameraAttri(const ChangeCameraAttriInfo& info) { DeSerialize(info); }

void ChangeCameraAttri::DeSerialize(const ChangeCameraAttriInfo& info) { CameraChangeValues::operator=(info); }

void ChangeCameraAttri::StartUpdate(float oriScale) {
  if (auto player = PlayerControl::Instance(); player && player->playerModelCtrl)
    player->playerModelCtrl->ChangeModelScale(fixPlayerModelScale * oriScale);
  if (auto rig = CameraFollow::Instance) rig->ChanageCameraAttri(*this);
}

}  // namespace game
