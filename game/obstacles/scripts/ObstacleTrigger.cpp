#include "game/obstacles/scripts/ObstacleTrigger.h"

#include "engine/physics/Collider.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"

namespace game {

REGISTER(ObstacleTrigger)

void ObstacleTrigger::DeSerialize(std::shared_ptr<ObstacleTriggerInfo> record) {
  info = std::move(record);
  containerId = info->containerId;
  object().setLocalPosition(info->localPosition);
  object().setLocalRotation(info->localRotation);
  object().setLocalScale(info->localScale);
}

void ObstacleTrigger::Init() {
  if (auto collider = get<Collider>()) collider->setEnabled(true);
}

std::shared_ptr<ObstacleTriggerInfo> ObstacleTrigger::Serialized() const {
  auto record = info ? std::make_shared<ObstacleTriggerInfo>(*info) : std::make_shared<ObstacleTriggerInfo>();
  record->ObstacleID = ObstacleID;
  record->localPosition = object().localPosition();
  record->localRotation = object().localRotation();
  record->localScale = object().localScale();
  return record;
}

}  // namespace game
