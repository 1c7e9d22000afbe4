// The functions of ObstacleGroup for the level editor. Most of them convert placed objects into records and back.
#include "engine/physics/Collider.h"
#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/combat/pickups/PropSpawn.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterFieldInfo.h"
#include "game/leveldata/editor/DataSerializableProxyBehavior.h"
#include "game/leveldata/records/ObstacleGroupData.h"
#include "game/making/SpawnCreater.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/ObstacleContainer.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/obstacles/layout/ObstacleGroupTransition.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

using Transition = ObstacleGroupTransition;

template <class List> static void sortAlongRoad(List& infos) {
  std::stable_sort(infos.begin(), infos.end(),
                   [](auto& a, auto& b) { return a->localPosition.z < b->localPosition.z; });
}

// ---- Objects to records -----------------------------------------------------------------------------
void ObstacleGroup::SerializeObstacles() {
  auto obstacles = object().getAllInChildren<ObstacleComponent>(true);
  for (size_t i = 0; i < obstacles.size(); ++i) {
    if (obstacles[i]->obstacleID) continue;
    auto child = object().child(int(i));
    return VelkarLog::Error((child ? child->name : obstacles[i]->object().name) + " 的 ObstacleID == 0");
  }
  auto take = [](auto& placed, auto& infos, auto record) {
    if (placed.empty()) return;
    infos.clear();
    for (auto& component : placed) {
      infos.push_back(record(*component));
      destroyNow(Ref(&component->object()));
    }
  };
  take(obstacles, obstacleInfoList, [](auto& obstacle) { return obstacle.Serialized(); });
  sortAlongRoad(obstacleInfoList);
  auto placedProps = object().getAllInChildren<PropSpawn>(true);
  take(placedProps, propSpawnInfos, [](auto& prop) { return prop.Serialize(); });
  auto monsters = object().getAllInChildren<MonsterControl>();
  take(monsters, monsterInfoList, [](auto& monster) { return MonsterFieldInfo::CreateMonsterFieldInfo(monster); });
  auto triggers = object().getAllInChildren<ObstacleTrigger>(true);
  take(triggers, obstacleTriggerInfoList, ObstacleTriggerInfo::CreateObstacleTriggerFieldInfo);
  sortAlongRoad(obstacleTriggerInfoList);

  std::erase(pickupGroups, nullptr);
  for (auto& group : pickupGroups) {
    auto carrier = group->object().parent()->get<ObstacleContainer>();
    group->containerId = carrier ? carrier->containerId : 0;
    group->Serialize();
  }
  std::erase(obstacleContainers, nullptr);
  obstacleContainerList.clear();
  for (auto& container : obstacleContainers) obstacleContainerList.push_back(container->Serialized());
  TransObstacleGroupData();
}

template <class Data, class Infos, class Write>
static DataRecords<Data> createRecords(const Infos& infos, Write write) {
  DataRecords<Data> made;
  for (auto& info : infos) {
    made.push_back(info ? std::make_shared<Data>() : nullptr);
    if (info) write(*made.back(), *info);
  }
  return made;
}

void ObstacleGroup::WriteObstacleGroup(ObstacleGroupData& data) const {
  data.canUseDriver = canUseDriver;
  data.ShowDistance = ShowDistance;
  data.obstacleInfoList =
      createRecords<ObstacleComponentFieldInfoData>(obstacleInfoList, Transition::TransObstacleComponentFiledInfo);
  data.obstacleContainerList =
      createRecords<ObstacleContainerFieldInfoData>(obstacleContainerList, Transition::TransObstacleContainerFieldInfo);
  data.propSpawnInfos = createRecords<PropSpawnInfoData>(propSpawnInfos, Transition::TransPropSpawnInfo);
  data.pickupGroups = createRecords<PickupSpawnGroupData>(pickupGroups, Transition::TransPickupGroupData);
  data.monsterInfoList = createRecords<MonsterFieldInfoData>(monsterInfoList, Transition::TransMonsterFieldInfo);
  data.obstacleTriggerInfoList =
      createRecords<ObstacleTriggerInfoData>(obstacleTriggerInfoList, Transition::TransObstacleTrigger);
}

static std::shared_ptr<ObstacleGroupData> editedRecord(const SceneObject& layout) {
  auto proxy = layout.get<DataSerializableProxyBehavior>();
  return proxy ? std::dynamic_pointer_cast<ObstacleGroupData>(proxy->GetDataSerializable()) : nullptr;
}
void ObstacleGroup::TransObstacleGroupData() const {
  if (auto record = editedRecord(object())) WriteObstacleGroup(*record);
}
void ObstacleGroup::TransObstacleGroup() {
  if (auto record = editedRecord(object())) CreateObstacleGroup(*record, false);
}

// ---- Records to objects, for types of records that have no objects yet -------------------------------
void ObstacleGroup::DeserializeObstacles() {
  auto pools = SpawnManager::Instance();
  if (!pools) return;
  auto place = [](Ref<SceneObject> made, Ref<SceneObject> holder) {
    if (made) made->setParent(holder);
    return bool(made);
  };
  if (!object().getInChildren<ObstacleComponent>(true))
    for (auto& info : obstacleInfoList) {
      auto made = info ? pools->GetSpawnObjectInEdit(info->obstacleID) : nullptr;
      if (!place(made, containerOrSelf(info ? info->containerId : 0))) continue;
      if (auto obstacle = made->get<ObstacleComponent>()) obstacle->Deserialize(*info);
    }
  if (!object().getInChildren<PropSpawn>(true))
    for (auto& info : propSpawnInfos) {
      auto made = info ? pools->GetSpawnObjectInEdit(SpawnType::道具, info->spawnID) : nullptr;
      if (!place(made, &object())) continue;
      if (auto prop = made->get<PropSpawn>()) prop->DeSerialize(*info);
    }
  if (!object().getInChildren<ObstacleTrigger>(true))
    for (auto& info : obstacleTriggerInfoList) {
      auto made = info ? pools->GetSpawnObjectInEdit(info->ObstacleID) : nullptr;
      if (!place(made, containerOrSelf(info ? info->containerId : 0))) continue;
      if (auto trigger = made->get<ObstacleTrigger>()) trigger->DeSerialize(info);
    }
  for (auto& group : pickupGroups)
    if (group) group->Deserialize();
  if (!object().getInChildren<MonsterControl>(true))
    for (auto& info : monsterInfoList) {
      auto made = info ? pools->GetSpawnObjectInEdit(SpawnType::怪物, info->monsterID) : nullptr;
      if (!place(made, &object())) continue;
      if (auto monster = made->get<MonsterControl>()) info->SetMonsterFileInfo(*monster);
    }
}

// ---- New parts of the layout ------------------------------------------------------------------------
void ObstacleGroup::CreateObstacleContainer() {
  auto made = SceneObject::create("障碍组容器", &object());
  made->layer = Layer::Obstacle;
  made->add<BoxCollider>()->isTrigger = true;
  obstacleContainers.push_back(made->add<ObstacleContainer>());
  for (size_t i = 0; i < obstacleContainers.size(); ++i) {
    if (!obstacleContainers[i]) continue;
    obstacleContainers[i]->containerId = int(i) + 1;
    obstacleContainers[i]->object().name = "障碍组容器" + std::to_string(i + 1);
  }
}

void ObstacleGroup::CreateCoinSpline() {
  auto made = SceneObject::create("金币", &object());
  made->layer = Layer::Item;
  pickupGroups.push_back(made->add<PickupSpawnGroup>());
  made->add<SpawnCreater>();
}

}  // namespace game
