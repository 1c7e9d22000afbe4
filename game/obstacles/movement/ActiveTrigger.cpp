#include "game/obstacles/movement/ActiveTrigger.h"

#include "engine/physics/Collider.h"
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/obstacles/movement/PathNodes.h"

namespace game {

REGISTER(ActiveTrigger)

Ref<SceneObject> ActiveTrigger::build(SceneObject& owner, const TriggerTargetData& info) {
  auto box = getOrCreateChild(owner, boxName);
  box->layer = Layer::Obstacle;
  box->setLocalPosition(info.localPosition);
  box->setLocalRotation(info.localRotation);
  box->setLocalScale(info.localScale);
  auto collider = box->getOrAdd<BoxCollider>();
  collider->isTrigger = true;
  collider->center = info.center;
  collider->size = info.size;
  collider->onFieldsChanged();
  box->getOrAdd<ActiveTrigger>();
  box->setActive(true);
  return box;
}
std::shared_ptr<TriggerTargetData> ActiveTrigger::store(const SceneObject& box) {
  auto info = std::make_shared<TriggerTargetData>();
  info->localPosition = box.localPosition();
  info->localRotation = box.localRotation();
  info->localScale = box.localScale();
  if (auto collider = box.get<BoxCollider>()) {
    info->center = collider->center;
    info->size = collider->size;
  }
  return info;
}

void ActiveTrigger::onEnable() {
  if (auto collider = get<Collider>()) collider->setEnabled(true);
}
void ActiveTrigger::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag != "Player") return;
  if (auto collider = get<Collider>()) collider->setEnabled(false);
  auto owner = object().parent();
  if (auto movement = owner ? owner->get<ObstacleMoveComponent>() : nullptr) movement->EnableActive();
}

}  // namespace game
