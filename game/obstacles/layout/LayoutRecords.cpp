#include "game/obstacles/layout/LayoutRecords.h"

#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/ObstacleContainer.h"

namespace game {

REGISTER(ObstacleAnimClip)
REGISTER(ObstacleComponentFieldInfo)
REGISTER(ObstacleContainerFieldInfo)

// Records use their own numbers for some wrap modes.
static WrapMode wrapModeFromRecord(int number) {
  if (number == 4) return WrapMode::PingPong;
  if (number == 8) return WrapMode::ClampForever;
  return WrapMode(number);
}
static int wrapModeToRecord(WrapMode mode) {
  if (mode == WrapMode::PingPong) return 4;
  if (mode == WrapMode::ClampForever) return 8;
  return int(mode);
}
ObstacleAnimClip::ObstacleAnimClip(const ObstacleAnimClipData& data)
    : clip(data.name), speed(data.speed), wrapMode(wrapModeFromRecord(data.wrapMode)) {}
std::shared_ptr<ObstacleAnimClipData> ObstacleAnimClip::record() const {
  auto data = std::make_shared<ObstacleAnimClipData>();
  data->name = clip;
  data->speed = speed;
  data->wrapMode = wrapModeToRecord(wrapMode);
  return data;
}

std::shared_ptr<ObstacleComponentFieldInfo> ObstacleComponentFieldInfo::CreateObstacleComponentInfo(
    const ObstacleComponent& obstacle) {
  auto info = std::make_shared<ObstacleComponentFieldInfo>();
  info->SetStaticObstacleInfo(obstacle);
  info->SetTriggerResultData(obstacle);
  return info;
}

void ObstacleComponentFieldInfo::SetStaticObstacleInfo(const ObstacleComponent& obstacle) {
  auto& object = obstacle.object();
  auto carrier = object.parent() ? object.parent()->get<ObstacleContainer>() : nullptr;
  containerId = carrier ? carrier->containerId : 0;
  obstacleID = obstacle.obstacleID;
  localPosition = object.localPosition();
  localRotation = object.localRotation();
  localScale = object.localScale();
  showRate = obstacle.showRate;
  useOwnHideDistance = obstacle.useOwnHideDistance;
  OwnHideDistance = obstacle.OwnHideDistance;
  useOwnShowDistance = obstacle.useOwnShowDistance;
  showDistance = obstacle.showDistance;
  useShakeScreen = obstacle.useShakeScreen;
  shakeTime = obstacle.shakeTime;
  shakeIntensity = obstacle.shakeIntensity;
  cannotBeHitFly = obstacle.cannotBeHitFly;
}

void ObstacleComponentFieldInfo::SetTriggerResultData(const ObstacleComponent& obstacle) {
  auto& data = obstacle.triggerData;
  triggerResult = int(obstacle.triggerResult);
  switch (obstacle.triggerResult) {
    case TriggerResult::生成物体:
      delyTime = data.delyTime;
      newObjPos = obstacle.ObstacleTrans().localPosition();
      newObjRot = obstacle.ObstacleTrans().localEulerAngles();
      return;
    case TriggerResult::碰撞击飞:
      flySpeed = data.flySpeed;
      upSpeed = data.upSpeed;
      gravity = data.gravity;
      newObjTime = data.newPrefabTime;
      flyTime = data.flyTime;
      shiftAngle = data.shiftAngle;
      return;
    case TriggerResult::加速: accTime = data.accTime; return;
    case TriggerResult::弹跳:
      if (data.bounceTarget) bounceTarget = data.bounceTarget->localPosition();
      if (data.bounceStart) bounceStart = data.bounceStart->localPosition();
      flySpeed = data.flySpeed;
      gravity = data.gravity;
      isCanShift = data.isCanShift;
      return;
    default: return;
  }
}

}  // namespace game
