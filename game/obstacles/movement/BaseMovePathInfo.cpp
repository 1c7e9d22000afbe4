#include "game/obstacles/movement/BaseMovePathInfo.h"

#include "game/common/log/VelkarLog.h"
#include "game/obstacles/movement/FreeMoves.h"
#include "game/obstacles/movement/LineMoveObstacleAttribute.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/obstacles/movement/SplineCameraAttribute.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"

namespace game {

void BaseMovePathInfo::Serialize(const ObstacleMoveComponent& from) {
  MoveType = int(from.type);
  ActiveType = int(from.activeType);
  storeAttribute(from);
}
void BaseMovePathInfo::Serialize(const MonsterMovePathConfig& from) {
  storeAttribute(from);
  if (from.type == ObstacleMoveType::两点移动 && from.moveObstacleAttribute)
    changePointExMotions = from.moveObstacleAttribute->cpexMotions;
}
void BaseMovePathInfo::storeAttribute(const MovePath& from) {
  needDestroyWhenMoveEnd = from.needDestroyWhenMoveEnd;
  if (from.type == ObstacleMoveType::静态障碍 || from.type == ObstacleMoveType::原地漂浮) isLocal = from.isLocal;
  if (!from.attribute()) return;
  switch (from.type) {
    case ObstacleMoveType::静态障碍:
    case ObstacleMoveType::原地漂浮:
    case ObstacleMoveType::圆形移动: return;
    case ObstacleMoveType::两点移动: return Serialize(*from.moveObstacleAttribute, from);
    case ObstacleMoveType::曲线移动: return Serialize(*from.splineObstacleAttribute);
    case ObstacleMoveType::向目标移动: MoveTarget_speed = from.move2TargetAttribute->speed; return;
    case ObstacleMoveType::折线移动: return Serialize(*from.lineMoveObstacleAttribute);
    case ObstacleMoveType::主相机曲线移动: return Serialize(*from.splineCameraAttribute);
  }
}

void BaseMovePathInfo::Serialize(const MoveObstacleAttribute& from, const Component& owner) {
  isLocal = from.isLocal;
  pointA = from.pointA;
  pointB = from.pointB;
  PointA = (from.child ? *from.child : owner.object()).localPosition();
  PointB = from.PointB;
  Speed = from.Speed;
  RoationSmooth = from.RoationSmooth;
  ActiveDistance = from.ActiveDistance;
  isLoop = from.isLoop;
  if (!from.changePoints.empty()) changePoints = from.changePoints;
  loopTime = from.loopTime;
  useParaCurveMove = from.useParaCurveMove;
  if (!useParaCurveMove) return;
  if (from.paraTarget)
    paraTarget = from.paraTarget->localPosition();
  else
    VelkarLog::Log("曲线掉落点未保存成功");
  paraCurveMoveTime = from.paraCurveMoveTime;
  upspeed = from.upspeed;
}
void BaseMovePathInfo::Serialize(const SplineObstacleAttribute& from) {
  LineMove_isLoop = from.isLoop;
  LineMove_AutoClose = from.AutoClose;
  LineMove_speed = from.speed;
  if (!from.changePoints.empty()) changePoints = from.changePoints;
  ActiveDistance = from.ActiveDistance;
  isLocal = from.isLocal;
  loopTime = from.loopTime;
  RotType = int(from.rotType);
  storeNodes(from.mTransforms, splineNodePos, splineNodeRot);
  changePointExMotions = from.cpexMotions;
}
void BaseMovePathInfo::Serialize(const LineMoveObstacleAttribute& from) {
  LineMove_isLoop = from.isLoop;
  LineMove_AutoClose = from.AutoClose;
  LineMove_speed = from.speed;
  ActiveDistance = from.ActiveDistance;
  isLocal = from.isLocal;
  storeNodes(from.mTransforms, lineNodePos, lineNodeRot);
}
void BaseMovePathInfo::Serialize(const SplineCameraAttribute& from) {
  LineMove_AutoClose = from.AutoClose;
  isLocal = from.moveType == SplineCameraAttribute::MoveType::跟随主角移动;
  if (!from.duration.empty()) durations = from.duration;
  if (!from.mTransforms.empty()) storeNodes(from.mTransforms, splineNodePos, splineNodeRot);
  startSpeed = from.startSpeed;
}

}  // namespace game
