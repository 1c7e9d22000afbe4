#include "game/obstacles/movement/MoveObstacleAttribute.h"

#include "game/common/log/VelkarLog.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/movement/PathNodes.h"

namespace game {

REGISTER(MoveObstacleAttribute)
REGISTER(MoveObstacleFieldInfo)

void MoveObstacleAttribute::Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
  PathMoveAttribute::Init(self, moveableChild);
  if (useParaCurveMove) isLoop = false;
}
void MoveObstacleAttribute::Reset() {
  PathMoveAttribute::Reset();
  enableMove = true;
  if (!Self || !child) return;
  if (isLocal) {
    auto parent = child->parent();
    float scale = parent ? parent->scale().x : 1;
    pointA = child->localPosition();
    pointB = scale == 0 ? PointB : PointB / scale;
  } else {
    pointA = Self->position();
    pointB = Self->rotation() * PointB + pointA;
  }
  if (useParaCurveMove) InitParaCurveMoveAttri();
  GetTotalDis();
}
void MoveObstacleAttribute::GetTotalDis() {
  if (!Self) return;
  totalLength = distance(Self->position(), pointB);
  if (totalLength == 0) VelkarLog::Log("dis == 0");
}

void MoveObstacleAttribute::move(float speedPercent, bool isMoveBack) {
  if (!enableMove) return OnFinishEvent();
  if (useParaCurveMove) return jump(speedPercent, isMoveBack);
  PathMoveAttribute::move(speedPercent, isMoveBack);
  if (isMoveEnd && !isLoop) enableMove = false;
}

// ---- Between the points -------------------------------------------------------------------------------
Vec3 MoveObstacleAttribute::childPosition() const { return isLocal ? child->localPosition() : child->position(); }
float MoveObstacleAttribute::progress() const {
  return totalLength > 0 ? 1 - distance(childPosition(), pointB) / totalLength : 0;
}
float MoveObstacleAttribute::distanceLeft(bool toEnd) const {
  return distance(childPosition(), toEnd ? pointB : pointA);
}
void MoveObstacleAttribute::walk(float length, bool toEnd) {
  Vec3 place = moveTowards(childPosition(), toEnd ? pointB : pointA, length);
  if (isLocal)
    child->setLocalPosition(place);
  else
    child->setPosition(place);
}
void MoveObstacleAttribute::place(float seconds, float speedPercent) {
  Vec3 ahead = (A_B ? pointB : pointA) - childPosition();
  if (RoationSmooth <= 0 || ahead == Vec3::zero) return;
  Quat facing = Quat::looking(ahead);
  float share = seconds * RoationSmooth * std::fabs(speedPercent);
  if (isLocal)
    child->setLocalRotation(lerp(child->localRotation(), facing, share));
  else
    child->setRotation(lerp(child->rotation(), facing, share));
  Vec3 angles = child->localEulerAngles();
  child->setLocalEulerAngles({angles.x, angles.y, 0});
}

// ---- The jump -----------------------------------------------------------------------------------------
void MoveObstacleAttribute::InitParaCurveMoveAttri() {
  Timer = 0;
  if (!child || !paraTarget) return;
  Vec3 up = child->up(), way = paraTarget->position() - child->position();
  float height = dot(way, up), time = std::max(paraCurveMoveTime, 0.001f);
  TempPos = child->position();
  paraCurveMoveV = (way - up * height) / time + up * upspeed;
  paraCurveMoveGV = up * (-2 * (upspeed * time - height) / (time * time));
}
Vec3 MoveObstacleAttribute::jumpPosition(float time) const {
  return TempPos + paraCurveMoveV * time + paraCurveMoveGV * (time * time / 2);
}
void MoveObstacleAttribute::jump(float speedPercent, bool isMoveBack) {
  attachToHero();
  if (!child || !paraTarget) return;
  float length = std::max(paraCurveMoveTime, 0.001f);
  Timer = clamp(Timer + deltatime * (isMoveBack ? -speedPercent : speedPercent), 0.f, length);
  child->setPosition(jumpPosition(Timer));
  if (isMoveBack ? Timer == 0 : Timer > length - 0.0001f) OnFinishEvent();
  reportPosition();
}

// ---- Records and copies ---------------------------------------------------------------------------------
void MoveObstacleAttribute::Serialized(ObstacleComponentFieldInfo& info) const {
  storeSettings(info);
  storeChangePoints(info);
  info.moveActiveType = int(activeType);
  info.moveStart = pointA;
  info.moveEnd = pointB;
  if (child) info.PointA = child->localPosition();
  info.PointB = PointB;
  info.rotationSmooth = RoationSmooth;
  info.useParaCurveMove = useParaCurveMove;
  info.paraCurveMoveTime = paraCurveMoveTime;
  info.upspeed = upspeed;
  if (!useParaCurveMove || !paraTarget) return;
  info.paraTargetName = paraTarget->name;
  info.paraCurveMove_localPosition = paraTarget->localPosition();
  info.paraCurveMove_localRotation = paraTarget->localRotation();
}
void MoveObstacleAttribute::Deserialize(const ObstacleComponentFieldInfo& info, Ref<SceneObject> owner) {
  readSettings(info);
  readChangePoints(info, *owner);
  Speed = info.moveSpeed;
  pointA = info.moveStart;
  pointB = info.moveEnd;
  PointA = info.PointA;
  PointB = info.PointB;
  RoationSmooth = info.rotationSmooth;
  useParaCurveMove = info.useParaCurveMove;
  if (!useParaCurveMove) return;
  paraCurveMoveTime = info.paraCurveMoveTime;
  upspeed = info.upspeed;
  if (!paraTarget) paraTarget = SceneObject::create(info.paraTargetName, owner);
  paraTarget->name = info.paraTargetName;
  paraTarget->setLocalPosition(info.paraCurveMove_localPosition);
  paraTarget->setLocalRotation(info.paraCurveMove_localRotation);
}
void MoveObstacleAttribute::Deserialize(const ObstacleContainerFieldInfo& info) {
  pointA = info.moveStart;
  pointB = info.moveEnd;
  PointB = info.PointB;
  Speed = info.moveSpeed;
  RoationSmooth = info.rotationSmooth;
  ActiveDistance = info.activeDistance;
  isLoop = info.isLoop;
  activeType = ActiveType(info.activeType);
}
void MoveObstacleAttribute::DeSerialize(const BaseMovePathInfoData& info, Ref<SceneObject> owner) {
  pointA = info.pointA;
  pointB = info.pointB;
  PointA = info.PointA;
  PointB = info.PointB;
  Speed = info.Speed;
  isLoop = info.isLoop;
  isLocal = info.isLocal;
  RoationSmooth = info.RoationSmooth;
  ActiveDistance = info.ActiveDistance;
  activeType = ActiveType(info.ActiveType);
  changePoints = info.changePoints;
  loopTime = info.loopTime;
  cpexMotions = info.changePointExMotions;
  useParaCurveMove = info.useParaCurveMove;
  if (!useParaCurveMove) return;
  paraTargetPos = info.paraTarget;
  paraCurveMoveTime = info.paraCurveMoveTime;
  upspeed = info.upspeed;
  if (!paraTarget) paraTarget = getOrCreateChild(*owner, "JumpPoint");
  paraTarget->setLocalPosition(paraTargetPos);
}
void MoveObstacleAttribute::SetData(const MoveObstacleAttribute& from) {
  copySettings(from);
  Speed = from.Speed;
  activeType = from.activeType;
  needActive = from.needActive;
  pointA = from.pointA;
  PointA = from.PointA;
  pointB = from.pointB;
  PointB = from.PointB;
  RoationSmooth = from.RoationSmooth;
  useParaCurveMove = from.useParaCurveMove;
  paraTarget = from.paraTarget;
  paraTargetPos = from.paraTargetPos;
  paraCurveMoveTime = from.paraCurveMoveTime;
  upspeed = from.upspeed;
}

void MoveObstacleAttribute::DrawGizmos(Ref<SceneObject> moved) {
  child = moved;
  if (!child) return;
  if (!useParaCurveMove) return SceneView::Line(pointA, pointB, Colour::yellow);
  if (!paraTarget) return;
  InitParaCurveMoveAttri();
  constexpr float step = 0.01f;
  for (float t = 0; t < paraCurveMoveTime; t += step)
    SceneView::Line(jumpPosition(t), jumpPosition(std::min(t + step, paraCurveMoveTime)), Colour::yellow);
  SceneView::Sphere(paraTarget->matrix(), 0.3f, Colour::red);
}

std::shared_ptr<MoveObstacleFieldInfo> MoveObstacleFieldInfo::CreateFieldInfo(const MoveObstacleAttribute& from) {
  auto info = std::make_shared<MoveObstacleFieldInfo>();
  info->GetData(from);
  return info;
}
void MoveObstacleFieldInfo::GetData(const MoveObstacleAttribute& from) {
  moveStart = from.pointA;
  moveEnd = from.pointB;
  PointA = from.PointA;
  PointB = from.PointB;
  moveSpeed = from.Speed;
  rotationSmooth = from.RoationSmooth;
  activeDistance = from.ActiveDistance;
  isLoop = from.isLoop;
  isLocal = from.isLocal;
}
void MoveObstacleFieldInfo::SetData(MoveObstacleAttribute& to) const {
  to.pointA = moveStart;
  to.pointB = moveEnd;
  to.PointA = PointA;
  to.PointB = PointB;
  to.Speed = moveSpeed;
  to.RoationSmooth = rotationSmooth;
  to.ActiveDistance = activeDistance;
  to.isLoop = isLoop;
  to.isLocal = isLocal;
}

}  // namespace game
