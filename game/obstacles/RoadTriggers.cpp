#include "game/obstacles/RoadTriggers.h"

#include "engine/physics/Collider.h"

namespace game {

REGISTER(RoadChangeTrigger)
REGISTER(RoadSplineTrigger)
REGISTER(SplineObstacleInterpolator)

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
