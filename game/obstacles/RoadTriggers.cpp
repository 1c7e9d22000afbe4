#include "game/obstacles/RoadTriggers.h"

#include "engine/physics/Collider.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(RoadChangeTrigger)
REGISTER(RoadSplineTrigger)

void RoadChangeTrigger::onTriggerEnter(Ref<Collider> other) {
  auto& touching = other->object();  // the hero's model and weapons are tagged like him
  if (touching.tag != "Player" || touching.name != "Player") return;
  if (auto hero = PlayerControl::Instance()) hero->HandleSwipe(swipeDir);
}

std::shared_ptr<RoadSplineData> RoadSplineTrigger::Serialize() const {
  auto data = std::make_shared<RoadSplineData>(data_);
  data->localPosition = object().localPosition();
  data->localRotation = object().localRotation();
  data->localScale = object().localScale();
  if (auto box = object().get<BoxCollider>()) {
    data->colliderCenter = box->center;
    data->colliderSize = box->size;
  }
  return data;
}

void RoadSplineTrigger::Deserialize(const RoadSplineData& data, Ref<SceneObject> parent) {
  data_ = data;
  object().setParent(parent, true);
  object().setLocalPosition(data.localPosition);
  object().setLocalRotation(data.localRotation);
  object().setLocalScale(data.localScale);
  auto box = object().getOrAdd<BoxCollider>();
  box->isTrigger = true;
  box->center = data.colliderCenter;
  box->size = data.colliderSize;
  box->onFieldsChanged();
}

}  // namespace game
