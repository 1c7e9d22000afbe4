/*
 * Copies scenery layouts field by field, from stored records into runtime form and back.
 * Decorations become plain `BuildInfo` values, without touching the scene. Fixed volumes go
 * through two shared templates, `fill` and `record`, which handle the pose and the box, while the
 * function for each volume adds what is special to it, such as a resurrection point or a swipe
 * direction. Nothing is remembered between calls.
 */
#include "game/spawn/pieces/BuildGroupTransition.h"

#include "engine/physics/Collider.h"
#include "game/leveldata/records/BuildGroupData.h"
#include "game/obstacles/triggers/RoadTriggers.h"
#include "game/run/level/DeadTrigger.h"
#include "game/run/movement/SwipeDir.h"
#include "game/spawn/pieces/BuildGroup.h"

namespace game {

// ---- Decorations ------------------------------------------------------------------------------------
BuildInfo BuildGroupTransition::TransBuildInfo(const BuildInfoData& data) {
  // `buildCompInfo` is created even if the record has no motion, so it is never null in the
  // result. The two display flags keep their default, false.
  BuildInfo info{data.buildName, data.localPosition, data.localRotation, data.localScale,
                 std::make_shared<BuildComponentInfo>()};
  // A missing clip becomes an empty one, so `animClip` isn't null either when the record has
  // motion.
  if (auto& motion = data.buildCompInfo) {
    auto clip =
        motion->animClip ? std::make_shared<ObstacleAnimClip>(*motion->animClip) : std::make_shared<ObstacleAnimClip>();
    *info.buildCompInfo = {motion->moveType,
                           motion->rotateType,
                           motion->target,
                           motion->speed,
                           motion->acceration,
                           motion->activeDis,
                           clip};
  }
  return info;
}

std::shared_ptr<BuildInfoData> BuildGroupTransition::TransBuildInfoData(const BuildInfo& info) {
  auto data = std::make_shared<BuildInfoData>();
  data->buildName = info.buildName;
  data->localPosition = info.localPosition;
  data->localRotation = info.localRotation;
  data->localScale = info.localScale;
  auto& motion = info.buildCompInfo;
  if (!motion) return data;
  auto stored = data->buildCompInfo = std::make_shared<BuildComponentInfoData>();
  stored->moveType = motion->moveType;
  stored->rotateType = motion->rotateType;
  stored->target = motion->target;
  stored->speed = motion->speed;
  stored->acceration = motion->acceration;
  stored->activeDis = motion->activeDis;
  if (motion->animClip) stored->animClip = motion->animClip->record();
  return data;
}

// ---- Fixed volumes: all have a pose and a box -------------------------------------------------------
template <class Data> static void fill(SceneObject& object, const Data& data, int layer, bool isTrigger) {
  object.layer = layer;
  object.setLocalPosition(data.localPosition);
  object.setLocalRotation(data.localRotation.normalized());  // turns a missing rotation into a valid one
  object.setLocalScale(data.localScale);
  // Reuses an existing collider, so filling the same object twice doesn't give it two boxes.
  auto box = object.getOrAdd<BoxCollider>();
  box->isTrigger = isTrigger;
  box->center = data.colliderCenter;
  box->size = data.colliderSize;
  // This comes last, so that the collider is notified when all its fields have their new values.
  box->onFieldsChanged();
}

// The reverse of `fill`, except that the layer and the trigger flag aren't stored, because the
// functions that call `fill` supply them as constants. Without a box, the collider fields keep the
// defaults of `Data`.
template <class Data> static std::shared_ptr<Data> record(const SceneObject& object) {
  auto data = std::make_shared<Data>();
  data->localPosition = object.localPosition();
  data->localRotation = object.localRotation();
  data->localScale = object.localScale();
  if (auto box = object.get<BoxCollider>()) {
    data->colliderCenter = box->center;
    data->colliderSize = box->size;
  }
  return data;
}

void BuildGroupTransition::TransDeadTriggerInfo(const DeadTriggerData& data, Ref<DeadTrigger> trigger) {
  auto& object = trigger->object();
  object.name = data.name;
  fill(object, data, Layer::Obstacle, true);
  // An existing point is reused and only moved. A new one becomes a child of the trigger, so its
  // stored position is relative to the trigger.
  if (!trigger->rescurrectPoint) trigger->rescurrectPoint = SceneObject::create("复活点", &object);
  trigger->rescurrectPoint->setLocalPosition(data.resurrectPosition);
}

std::shared_ptr<DeadTriggerData> BuildGroupTransition::TransDeadTriggerData(const DeadTrigger& trigger) {
  auto data = record<DeadTriggerData>(trigger.object());
  data->name = trigger.object().name;
  if (trigger.rescurrectPoint) data->resurrectPosition = trigger.rescurrectPoint->localPosition();
  return data;
}

void BuildGroupTransition::TransBoxColliderInfo(const BoxColliderData& data, Ref<SceneObject> box) {
  box->name = data.name;
  fill(*box, data, Layer::Ground, false);
}

std::shared_ptr<BoxColliderData> BuildGroupTransition::TransBoxColliderData(const SceneObject& box) {
  auto data = record<BoxColliderData>(box);
  data->name = box.name;
  return data;
}

void BuildGroupTransition::TransRoadChangeInfo(const RoadChangeData& data, Ref<RoadChangeTrigger> trigger) {
  // The cast doesn't check the range, so the record must hold the number of a valid `SwipeDir`.
  trigger->swipeDir = SwipeDir(data.swipeDir);
  fill(trigger->object(), data, Layer::Obstacle, true);
}

std::shared_ptr<RoadChangeData> BuildGroupTransition::TransRoadChangeData(const RoadChangeTrigger& trigger) {
  auto data = record<RoadChangeData>(trigger.object());
  data->swipeDir = int(trigger.swipeDir);
  return data;
}

}  // namespace game
