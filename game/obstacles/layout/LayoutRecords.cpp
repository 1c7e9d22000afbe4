// Captures for the level editor: what an object in the scene is, as a record.
#include "game/obstacles/layout/LayoutRecords.h"

#include "engine/physics/Collider.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/ObstacleContainer.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"

namespace game {

REGISTER(ObstacleAnimClip)
REGISTER(ObstacleComponentFieldInfo)
REGISTER(ObstacleContainerFieldInfo)

WrapMode wrapModeOf(int number) {
  if (number == 4) return WrapMode::PingPong;
  if (number == 8) return WrapMode::ClampForever;
  return WrapMode(number);
}
int numberOf(WrapMode mode) {
  if (mode == WrapMode::PingPong) return 4;
  if (mode == WrapMode::ClampForever) return 8;
  return int(mode);
}

// ---- Obstacles --------------------------------------------------------------------------------------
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

template <class Info> static void storeMove(Info& info, const MoveObstacleAttribute& move) {
  info.moveStart = move.pointA;
  info.moveEnd = move.pointB;
  info.PointB = move.PointB;
  info.moveSpeed = move.Speed;
  info.rotationSmooth = move.RoationSmooth;
  info.activeDistance = move.ActiveDistance;
  info.isLoop = move.isLoop;
}
template <class Info> static bool storeSpline(Info& info, const SplineObstacleAttribute& spline) {
  info.isLoop = spline.isLoop;
  info.AutoClose = spline.AutoClose;
  info.moveSpeed = spline.speed;
  info.activeDistance = spline.ActiveDistance;
  if (spline.mTransforms.empty()) return false;
  info.splineNodePos = emptyValue;
  info.splineNodeRot = emptyValue;
  for (auto& node : spline.mTransforms) {
    info.splineNodePos.push_back(node->localPosition());
    info.splineNodeRot.push_back(node->localRotation());
  }
  return true;
}

void ObstacleComponentFieldInfo::SetObstacleAttribute(const ObstacleComponent& obstacle) {
  auto& move = obstacle.moveComponent;
  if (!move) return;
  if (move->type == ObstacleMoveType::两点移动 && move->moveObstacleAttribute)
    SetMoveObstacleInfo(*move->moveObstacleAttribute);
  else if (move->type == ObstacleMoveType::曲线移动 && move->splineObstacleAttribute)
    SetSplineObstacleInfo(*move->splineObstacleAttribute);
}
void ObstacleComponentFieldInfo::SetMoveObstacleInfo(const MoveObstacleAttribute& move) {
  storeMove(*this, move);
  isLocal = move.isLocal;
  useParaCurveMove = move.useParaCurveMove;
  paraCurveMoveTime = move.paraCurveMoveTime;
  upspeed = move.upspeed;
  if (!move.paraTarget) return;
  paraTargetName = move.paraTarget->name;
  paraCurveMove_localPosition = move.paraTarget->localPosition();
  paraCurveMove_localRotation = move.paraTarget->localRotation();
}

void ObstacleComponentFieldInfo::SetSplineObstacleInfo(const SplineObstacleAttribute& spline) {
  isLocal = spline.isLocal;
  if (!storeSpline(*this, spline)) VelkarLog::Log("移动障碍没有设置引导点，obstacleID = " + std::to_string(obstacleID));
}

// ---- Carriers ---------------------------------------------------------------------------------------
std::shared_ptr<ObstacleContainerFieldInfo> ObstacleContainerFieldInfo::CreateObstacleContainerInfo(
    ObstacleContainer& container) {
  auto info = std::make_shared<ObstacleContainerFieldInfo>();
  info->SetStaticObstacleInfo(container);
  info->SetObstacleAttribute(container);
  return info;
}
void ObstacleContainerFieldInfo::SetStaticObstacleInfo(const ObstacleContainer& container) {
  containerId = container.containerId;
  type = int(container.type);
  localPosition = container.object().localPosition();
  localRotation = container.object().localRotation();
  localScale = container.object().localScale();
  if (auto box = container.get<BoxCollider>()) {
    center = box->center;
    size = box->size;
  }
  needDestroyWhenMoveEnd = container.needDestroyWhenMoveEnd;
}
void ObstacleContainerFieldInfo::SetObstacleAttribute(ObstacleContainer& container) {
  if (type == int(ObstacleContainerType::两点移动))
    SetMoveObstacleInfo(*container.moveObstacleAttribute);
  else if (type == int(ObstacleContainerType::曲线移动))
    SetSplineObstacleInfo(*container.splineObstacleAttribute);
}
void ObstacleContainerFieldInfo::SetMoveObstacleInfo(const MoveObstacleAttribute& move) {
  storeMove(*this, move);
  activeType = int(move.activeType);
}
void ObstacleContainerFieldInfo::SetSplineObstacleInfo(const SplineObstacleAttribute& spline) {
  RotType = int(spline.rotType);
  activeType = int(spline.activeType);
  if (!storeSpline(*this, spline))
    VelkarLog::Log("移动障碍容器没有设置引导点，containerID = " + std::to_string(containerId));
}

}  // namespace game
