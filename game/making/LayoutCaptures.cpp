// Converts objects in the scene into the records of a layout.
#include "engine/physics/Collider.h"
#include "game/combat/weapons/ChangeShootAttri.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/enemies/waves/SimpleCreateMonster.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/layout/ObstacleContainer.h"
#include "game/obstacles/movement/BaseMovePathInfo.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/obstacles/triggers/RoadChooser.h"

namespace game {

// ---- Obstacles --------------------------------------------------------------------------------------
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

// ---- Containers -------------------------------------------------------------------------------------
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

// ---- Triggers of level scripts ----------------------------------------------------------------------
std::shared_ptr<ObstacleTriggerInfo> ObstacleTriggerInfo::CreateObstacleTriggerFieldInfo(ObstacleTrigger& trigger) {
  trigger.SortExecuteQuene();
  auto info = std::make_shared<ObstacleTriggerInfo>();
  info->GetData(trigger);
  return info;
}

void ObstacleTriggerInfo::GetData(const ObstacleTrigger& trigger) {
  auto& placed = trigger.object();
  auto carrier = placed.parent() ? placed.parent()->get<ObstacleContainer>() : nullptr;
  containerId = carrier ? carrier->containerId : 0;
  ObstacleID = trigger.ObstacleID;
  localPosition = placed.localPosition();
  localRotation = placed.localRotation();
  localScale = placed.localScale();

  movePathInfoDatas = trigger.GetAllMovePathInfos();
  camPathNames = DataList<std::string>(emptyValue);
  for (auto& path : trigger.cameraShowPathes) camPathNames.push_back(path ? path->name : "");
  ecfgs = trigger.executeQuene;
  afterDefenseEcfgs = trigger.afterDefenseExecuteQuene;
  afterWaveDefenseEcfgs = trigger.afterWavaExecuteQuene;

  useRoadChooser = bool(trigger.roadChooser);
  if (useRoadChooser) trigger.roadChooser->Serialize(*this);
  useSimpleMonsterGenerator = bool(trigger.simpleCreaterMonster);
  if (useSimpleMonsterGenerator) trigger.simpleCreaterMonster->Serialize(smgInfoDatas);
  useChangeCameraAttri = !trigger.changeCameraAttris.empty();
  changeCameraData.clear();
  for (auto& camera : trigger.changeCameraAttris)
    changeCameraData.push_back(std::make_shared<ChangeCameraAttriInfo>(camera));
  useChangeShootAttri = bool(trigger.changeShootAttir);
  if (useChangeShootAttri) trigger.changeShootAttir->Serialize(*this);
  useMonsterGeneratorManager = bool(trigger.monsterGeneratorManager);
  if (useMonsterGeneratorManager) {
    finishDelyTime = trigger.monsterGeneratorManager->finishDelyTime;
    trigger.monsterGeneratorManager->Serialize(mgCfgs);
  }
  useTankAfterAll = trigger.useTankAfterAll;
  wakeMonsterTime = trigger.wakeMonsterTime;
  useFireAfterAll = trigger.useFireAfterAll;
  DontShowFinishCG = trigger.DontShowFinishCG;
}

}  // namespace game
