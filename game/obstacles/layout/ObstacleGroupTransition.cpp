#include "game/obstacles/layout/ObstacleGroupTransition.h"

#include "engine/physics/Collider.h"
#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/leveldata/records/ObstacleGroupData.h"

namespace game {

// ---- Records ----------------------------------------------------------------------------------------
template <class T> static void replaceWithCopy(std::shared_ptr<T>& record) {
  if (record) record = std::make_shared<T>(*record);
}
template <class T> static void replaceWithCopy(DataRecords<T>& records) {
  for (auto& record : records) replaceWithCopy(record);
}

void ObstacleGroupTransition::TransObstacleComponentFiledInfo(ObstacleComponentFieldInfoData& to,
                                                              const ObstacleComponentFieldInfoData& from) {
  to = from;
  replaceWithCopy(to.triggerTargetInfo);
  replaceWithCopy(to.changePointExMotions);
  for (auto clips : {&to.showAnimClips, &to.idleAnimClips, &to.activeAnimClips, &to.activedAnimClips})
    replaceWithCopy(*clips);
}
void ObstacleGroupTransition::TransObstacleContainerFieldInfo(ObstacleContainerFieldInfoData& to,
                                                              const ObstacleContainerFieldInfoData& from) {
  to = from;
}
void ObstacleGroupTransition::TransPropSpawnInfo(PropSpawnInfoData& to, const PropSpawnInfoData& from) { to = from; }

void ObstacleGroupTransition::TransMonsterFieldInfo(MonsterFieldInfoData& to, const MonsterFieldInfoData& from) {
  to = from;
  auto path = to.idleMoveInfo = std::make_shared<BaseMovePathInfoData>();
  if (!from.idleMoveInfo) return;
  *path = *from.idleMoveInfo;
  if (path->changePoints.empty()) path->changePoints.Remove();
  // The path of an idle monster has no waits and no durations.
  path->changePointExMotions.Remove();
  path->durations.Remove();
  path->startSpeed = 0;
}

void ObstacleGroupTransition::TransObstacleTrigger(ObstacleTriggerInfoData& to, const ObstacleTriggerInfoData& from) {
  to = from;
  // Drop the settings of components that aren't used.
  if (!to.useRoadChooser) static_cast<RoadChoiceData&>(to) = {};
  if (!to.useChangeShootAttri) static_cast<ShootChangeData&>(to) = {};
  if (!to.useSimpleMonsterGenerator) to.smgInfoDatas = emptyValue;
  if (!to.useChangeCameraAttri) to.changeCameraData = emptyValue;
  if (!to.useMonsterGeneratorManager) {
    to.mgCfgs = emptyValue;
    to.finishDelyTime = 0;
  }
  for (auto steps : {&to.ecfgs, &to.afterDefenseEcfgs, &to.afterWaveDefenseEcfgs}) replaceWithCopy(*steps);
  replaceWithCopy(to.smgInfoDatas);
  replaceWithCopy(to.changeCameraData);
  replaceWithCopy(to.mgCfgs);
  for (auto& wave : to.mgCfgs)
    if (wave) replaceWithCopy(wave->generators);
  replaceWithCopy(to.movePathInfoDatas);
  for (auto& path : to.movePathInfoDatas) {
    if (!path) continue;
    path->ActiveType = 0;  // these movements don't wait for the hero
    if (path->changePoints.empty()) path->changePoints.Remove();
    replaceWithCopy(path->changePointExMotions);
  }
}

// ---- Pickups ----------------------------------------------------------------------------------------
// Copies the fields that a pickup group and its record have in common. Records store enumerations as numbers.
#define TAKE(x) to.x = static_cast<std::remove_reference_t<decltype(to.x)>>(from.x);
template <class To, class From> static void copyCommonFields(To& to, const From& from) {
  ENGINE_EACH(TAKE, containerId, spawnGroupType, spawnType, spawnID, fruitRate, isAllFruit, minFruitIndex,
              maxFruitIndex, isTriggerCreate, spawnGroupTriggerType, spawnGroupShowType, spawnGroupEffectType, distance,
              interval, startSpeed, height, time, shift, forward, isAutoAbsorb, position, splinePointsPos)
}
#undef TAKE

void ObstacleGroupTransition::TransPickupGroup(PickupSpawnGroup& group, const PickupSpawnGroupData& data,
                                               bool isPlaying) {
  auto& object = group.object();
  object.name = data.name;
  object.setLocalPosition(data.localPosition);
  object.setLocalRotation(data.localRotation);
  object.setLocalScale(data.localScale);
  copyCommonFields(group, data);
  if (group.spawnGroupTriggerType == SpawnGroupTriggerType::触发器激活) {
    auto box = object.getOrAdd<BoxCollider>();
    box->isTrigger = true;
    box->center = data.colliderCenter;
    box->size = data.colliderSize;
    box->onFieldsChanged();
  }
  if (isPlaying || data.splinePointsPos.empty()) return;
  object.add(Type::find("SpawnCreater"));  // a component of the level editor
  object.send("CreateSpawnCreater");
}
void ObstacleGroupTransition::TransPickupGroupData(PickupSpawnGroupData& data, const PickupSpawnGroup& group) {
  auto& object = group.object();
  data.name = object.name;
  data.localPosition = object.localPosition();
  data.localRotation = object.localRotation();
  data.localScale = object.localScale();
  copyCommonFields(data, group);
  if (auto box = object.get<BoxCollider>()) {
    data.colliderCenter = box->center;
    data.colliderSize = box->size;
  }
}

}  // namespace game
