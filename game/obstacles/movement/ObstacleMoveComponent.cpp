#include "game/obstacles/movement/ObstacleMoveComponent.h"

#include "engine/core/Log.h"
#include "engine/motion/Clocks.h"
#include "engine/physics/Collider.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/movement/ActiveTrigger.h"
#include "game/obstacles/movement/LineMoveObstacleAttribute.h"
#include "game/obstacles/movement/MoveComponentFieldInfo.h"
#include "game/obstacles/movement/SplineCameraAttribute.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(ObstacleMoveComponent)

// ---- Initialization and reset -------------------------------------------------------------------------
void ObstacleMoveComponent::init() {
  self = &object();
  if (auto hero = PlayerControl::Instance()) playerTrans = hero->trans;
  if (auto owner = get<ObstacleComponent>(); owner && !movableTrans) movableTrans = owner->obstacleTrans;
  if (!monsterControl) monsterControl = get<MonsterControl>();
  if (type != ObstacleMoveType::静态障碍 && type != ObstacleMoveType::主相机曲线移动) initAttribute();
  Inited();
  if (type == ObstacleMoveType::两点移动 || type == ObstacleMoveType::曲线移动)
    if (auto* path = pathAttribute()) path->SetMoveEndCallBack(whileAlive(this, &ObstacleMoveComponent::OnMoveEnd));
}
void ObstacleMoveComponent::initAttribute() {
  auto camera = splineCameraAttribute;
  removeOtherAttributes();
  splineCameraAttribute = camera;
  auto chosen = attribute();
  if (!chosen) return Log::warning("'" + object().path() + "' has no settings for its kind of movement");
  chosen->Init(self, movableTrans);
  chosen->timeline = monsterControl ? monsterControl->timeline : nullptr;
  chosen->useTimeline = bool(chosen->timeline);
}

void ObstacleMoveComponent::Reset(bool resetPos) {
  if (!isInit) init();
  isInit = true;
  if (!hasSavedPose_) savePose();
  isMoveEnd = isRetired = false;
  if (auto chosen = attribute(); chosen && type != ObstacleMoveType::主相机曲线移动) chosen->Reset();
  if (resetPos && type >= ObstacleMoveType::原地漂浮 && movableTrans) {
    movableTrans->setLocalPosition({});
    movableTrans->setLocalRotation({});
  }
  enabled = activeType == ActiveType::无 || !pathAttribute();
  if (type != ObstacleMoveType::静态障碍) return;
  if (isLocal && playerTrans) object().setParent(playerTrans);
  isMoveEnd = true;
}
void ObstacleMoveComponent::EnableActive() {
  Reset(true);
  enabled = true;
}

// Remembers the pose of `movableTrans`, so that `onDisable` can restore it. A path between two points begins where the
// object is, and a pooled object must not begin where its last movement ended.
void ObstacleMoveComponent::savePose() {
  hasSavedPose_ = movableTrans && movableTrans != self;
  if (!hasSavedPose_) return;
  savedPosition_ = movableTrans->localPosition();
  savedRotation_ = movableTrans->localRotation();
}
void ObstacleMoveComponent::onDisable() {
  if (auto* path = pathAttribute()) path->ClearCallBacks();
  finishCallBack = nullptr;
  if (!hasSavedPose_ || !movableTrans) return;
  movableTrans->setLocalPosition(savedPosition_);
  movableTrans->setLocalRotation(savedRotation_);
  hasSavedPose_ = false;
}

// ---- Moving -------------------------------------------------------------------------------------------
void ObstacleMoveComponent::UpdateMove(float speedPercent, bool isMoveBack) {
  if (isMoveEnd && needDestroyWhenMoveEnd) return retireMonster();
  if (enabled)
    step(speedPercent, isMoveBack);
  else if (playerTrans && activeType == ActiveType::主角距离 && pathAttribute() &&
           isHeroInTriggerRange(*pathAttribute()))
    EnableActive();
  if (!playerTrans && PlayerControl::instance) playerTrans = PlayerControl::instance->trans;
}
void ObstacleMoveComponent::step(float speedPercent, bool isMoveBack) {
  if (type == ObstacleMoveType::静态障碍) {
    if (auto callback = finishCallBack) callback();
    return;
  }
  auto chosen = attribute();  // a shared pointer, because a callback may replace the attribute
  if (!chosen || type == ObstacleMoveType::主相机曲线移动) return;  // CameraFollow moves the camera
  chosen->UpdateMove(speedPercent, isMoveBack);
  if (auto* path = pathAttribute()) isMoveEnd = path->isMoveEnd;
}

bool ObstacleMoveComponent::isHeroInTriggerRange(const PathMoveAttribute& path) const {
  bool isReverse = GroundManager::isRoadReversed();
  Vec3 way = movableTrans->position() - playerTrans->position();
  float along = dot(way, playerTrans->forward()), limit = path.ActiveDistance;
  if (!path.useRealDistance) return isReverse ? along > limit : along < limit;
  bool isNearer = way.lengthSquared() < limit * limit, isAhead = limit > 0;
  // If `limit` is positive, the object must be ahead of the hero and closer than that. If it is negative, the object
  // must be behind him and at least that far away. On a reversed road, the signs have the opposite meaning.
  return (isAhead ? along > 0 : along < 0) && isNearer == (isAhead != isReverse);
}

void ObstacleMoveComponent::onTriggerEnter(Ref<Collider> other) {
  auto& tag = other->object().tag;
  if ((tag == "Player" && activeType == ActiveType::主角碰撞) ||
      (tag == "Obstacle" && activeType == ActiveType::障碍碰撞))
    EnableActive();
}

// ---- The end ------------------------------------------------------------------------------------------
void ObstacleMoveComponent::OnMoveEnd() {
  if (!needDestroyWhenMoveEnd || isRetired) return;
  monsterControl = get<MonsterControl>();
  if (!monsterControl) return destroy(Ref<SceneObject>(&object()));
  monsterControl->AddDieCount();
  retireMonster();
}
void ObstacleMoveComponent::retireMonster() {
  if (!monsterControl || std::exchange(isRetired, true)) return;
  monsterControl->RecycleAsset();
}

// ---- Speed, target, callbacks -------------------------------------------------------------------------
float* ObstacleMoveComponent::speedField() const {
  if (!attribute()) return nullptr;
  switch (type) {
    case ObstacleMoveType::两点移动: return &moveObstacleAttribute->Speed;
    case ObstacleMoveType::曲线移动: return &splineObstacleAttribute->speed;
    case ObstacleMoveType::向目标移动: return &move2TargetAttribute->speed;
    case ObstacleMoveType::折线移动: return &lineMoveObstacleAttribute->speed;
    default: return nullptr;
  }
}
void ObstacleMoveComponent::SetMoveSpeed(float speed) {
  if (float* field = speedField()) *field = speed;
}
float ObstacleMoveComponent::GetCurSpeed() const {
  float* field = speedField();
  return field ? *field : 0;
}
float ObstacleMoveComponent::GetActiveDistance() const {
  auto* path = type == ObstacleMoveType::折线移动 ? nullptr : pathAttribute();
  return path ? path->ActiveDistance : 50;
}
void ObstacleMoveComponent::SetMoveTarget(Ref<SceneObject> target) {
  if (move2TargetAttribute) move2TargetAttribute->target = target;
}
void ObstacleMoveComponent::SetMoveCallBack(CallBack_Vector3 f) {
  if (auto* path = pathAttribute(); path && type != ObstacleMoveType::折线移动) path->SetMoveCallBac(std::move(f));
}
void ObstacleMoveComponent::SetFinishCallBack(CallBack_Void f) {
  if (auto* path = pathAttribute(); path && type != ObstacleMoveType::折线移动)
    path->SetMoveFinishCallBack(std::move(f));
}

// ---- Records ------------------------------------------------------------------------------------------
void ObstacleMoveComponent::DeSerialize(const BaseMovePathInfoData& info) {
  needDestroyWhenMoveEnd = info.needDestroyWhenMoveEnd;
  type = ObstacleMoveType(info.MoveType);
  activeType = ActiveType(info.ActiveType);
  isLocal = info.isLocal;
  buildAttribute(info);
}

// Calls `f` with the attribute that belongs to `type`. Does nothing for types whose settings aren't stored in layouts.
template <class F> void ObstacleMoveComponent::withStoredAttribute(F f) {
  auto call = [&](auto& attribute) {
    using Attribute = typename std::remove_reference_t<decltype(attribute)>::element_type;
    if (!attribute) attribute = std::make_shared<Attribute>();
    f(*attribute);
  };
  switch (type) {
    case ObstacleMoveType::两点移动: return call(moveObstacleAttribute);
    case ObstacleMoveType::曲线移动: return call(splineObstacleAttribute);
    case ObstacleMoveType::折线移动: return call(lineMoveObstacleAttribute);
    case ObstacleMoveType::主相机曲线移动: return call(splineCameraAttribute);
    default: return;
  }
}
void ObstacleMoveComponent::Serialized(ObstacleComponentFieldInfo& info) {
  info.isLocal = isLocal;  // some kinds of movement overwrite this with their own value
  withStoredAttribute([&](auto& attribute) { attribute.Serialized(info); });
  info.moveType = int(type);
  info.moveActiveType = int(activeType);
  info.needDestroyWhenMoveEnd = needDestroyWhenMoveEnd;
  auto* path = pathAttribute();
  if (activeType == ActiveType::主角碰撞 && path && path->triggerTarget)
    info.triggerTargetInfo = ActiveTrigger::store(*path->triggerTarget);
}
void ObstacleMoveComponent::Deserialize(const ObstacleComponentFieldInfo& info) {
  type = ObstacleMoveType(info.moveType);
  activeType = ActiveType(info.moveActiveType);
  needDestroyWhenMoveEnd = info.needDestroyWhenMoveEnd;
  isLocal = info.isLocal;
  withStoredAttribute([&](auto& attribute) { attribute.Deserialize(info, &object()); });
}
std::shared_ptr<MoveComponentFieldInfo> ObstacleMoveComponent::Serialized() const {
  return MoveComponentFieldInfo::CreateFieldInfo(*this);
}
void ObstacleMoveComponent::Deserialize(const MoveComponentFieldInfo& info) { info.SetFieldInfoData(*this, &object()); }

}  // namespace game
