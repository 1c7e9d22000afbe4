#include "game/obstacles/layout/ObstacleContainer.h"

#include "engine/core/Program.h"
#include "engine/physics/Collider.h"
#include "game/obstacles/HeroView.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"
#include "game/run/movement/Master.h"

namespace game {

REGISTER(ObstacleContainer)

ObstacleContainer::ObstacleContainer()
    : moveObstacleAttribute(std::make_shared<MoveObstacleAttribute>()),
      splineObstacleAttribute(std::make_shared<SplineObstacleAttribute>()) {}

PathMoveAttribute& ObstacleContainer::attribute() const {
  if (type == ObstacleContainerType::曲线移动) return *splineObstacleAttribute;
  return *moveObstacleAttribute;
}

// ---- Records ----------------------------------------------------------------------------------------
void ObstacleContainer::Deserialize(const ObstacleContainerFieldInfo& info) {
  containerId = info.containerId;
  type = ObstacleContainerType(info.type);
  needDestroyWhenMoveEnd = info.needDestroyWhenMoveEnd;
  object().setLocalPosition(info.localPosition);
  object().setLocalRotation(info.localRotation);
  object().setLocalScale(info.localScale);
  if (auto box = get<BoxCollider>()) {
    box->center = info.center;
    box->size = info.size;
    box->onFieldsChanged();
  }
  if (type == ObstacleContainerType::曲线移动)
    splineObstacleAttribute->Deserialize(info, &object());
  else
    moveObstacleAttribute->Deserialize(info);
}
std::shared_ptr<ObstacleContainerFieldInfo> ObstacleContainer::Serialized() {
  return ObstacleContainerFieldInfo::CreateObstacleContainerInfo(*this);
}

// ---- Waiting ----------------------------------------------------------------------------------------
void ObstacleContainer::onStart() { prepare(); }

void ObstacleContainer::prepare() {
  trans = &object();
  if (type == ObstacleContainerType::曲线移动) AddChildInSplineMode();
  attribute().Init(trans, type == ObstacleContainerType::曲线移动 ? Child : trans);
}

void ObstacleContainer::AddChildInSplineMode() {
  if (!Child) Child = SceneObject::create("Spline_Child", &object());
}

void ObstacleContainer::Init() {
  if (Child) {
    Child->setLocalPosition({});
    Child->setLocalRotation({});
  }
  prepare();
  enabled = false;
  attribute().Reset();
  if (auto box = get<Collider>()) box->setEnabled(true);
}

void ObstacleContainer::start() {
  enabled = true;
  attribute().Reset();
}

// Returns true if the hero is close enough to start the movement. If `ActiveDistance` is negative, he must be at
// least that far past the container. On a reversed road, the signs have the opposite meaning.
bool ObstacleContainer::shouldStart(const HeroView& hero) const {
  Vec3 place = object().position();
  float distance = attribute().ActiveDistance, ahead = hero.ahead(place);
  bool isWithin = hero.distanceSquared(place) < distance * distance;
  bool isBeyond = hero.distanceSquared(place) > distance * distance;
  if (hero.isReverse) return distance > 0 ? ahead > 0 && isBeyond : ahead < 0 && isWithin;
  return distance > 0 ? isWithin : ahead < 0 && isBeyond;
}

void ObstacleContainer::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag != "Player") return;
  if (auto box = get<Collider>()) box->setEnabled(false);  // another contact must not restart the movement
  start();
}

// ---- Moving -----------------------------------------------------------------------------------------
void ObstacleContainer::onFrame() {
  if (!Program::isPlaying) return drawPath();
  if (!Master::IsGameRun()) return;
  if (!enabled && attribute().activeType == ActiveType::主角距离)
    if (auto hero = HeroView::now(); hero && shouldStart(*hero)) start();
  UpdateLate();
}

void ObstacleContainer::UpdateLate() {
  if (!enabled) return;
  if (attribute().isMoveEnd && needDestroyWhenMoveEnd) return destroy(Ref(&object()));
  attribute().UpdateMove();
}

void ObstacleContainer::drawPath() const {
  if (type == ObstacleContainerType::曲线移动)
    splineObstacleAttribute->DrawGizmos(&object());
  else
    moveObstacleAttribute->DrawGizmos(&object());
}

}  // namespace game
