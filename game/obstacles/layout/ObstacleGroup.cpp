#include "game/obstacles/layout/ObstacleGroup.h"

#include "engine/core/Random.h"
#include "engine/physics/Collider.h"
#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/combat/pickups/PropSpawn.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterFieldInfo.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/leveldata/records/ObstacleGroupData.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/ObstacleContainer.h"
#include "game/obstacles/layout/ObstacleGroupTransition.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"
#include "game/run/movement/Master.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(ObstacleGroup)

using Transition = ObstacleGroupTransition;

// ---- Building ---------------------------------------------------------------------------------------
template <class Info, class Data>
static std::vector<std::shared_ptr<Info>> readEach(const DataRecords<Data>& records, void (*read)(Data&, const Data&)) {
  std::vector<std::shared_ptr<Info>> made;
  made.reserve(records.size());
  for (auto& data : records) {
    made.push_back(data ? std::make_shared<Info>() : nullptr);
    if (data) read(*made.back(), *data);
  }
  return made;
}

void ObstacleGroup::CreateObstacleGroup(const ObstacleGroupData& data, bool isPlaying) {
  canUseDriver = data.canUseDriver;
  ShowDistance = data.ShowDistance;
  obstacleInfoList =
      readEach<ObstacleComponentFieldInfo>(data.obstacleInfoList, Transition::TransObstacleComponentFiledInfo);
  obstacleContainerList =
      readEach<ObstacleContainerFieldInfo>(data.obstacleContainerList, Transition::TransObstacleContainerFieldInfo);
  obstacleContainers.assign(obstacleContainerList.size(), nullptr);
  for (size_t i = 0; i < obstacleContainers.size(); ++i) obstacleContainers[i] = createContainer(i);
  propSpawnInfos = readEach<PropSpawnInfoData>(data.propSpawnInfos, Transition::TransPropSpawnInfo);
  createPickups(data, isPlaying);
  monsterInfoList = readEach<MonsterFieldInfo>(data.monsterInfoList, Transition::TransMonsterFieldInfo);
  obstacleTriggerInfoList =
      readEach<ObstacleTriggerInfo>(data.obstacleTriggerInfoList, Transition::TransObstacleTrigger);
  isSorted = false;
}

Ref<ObstacleContainer> ObstacleGroup::createContainer(size_t i) {
  auto& info = obstacleContainerList[i];
  if (!info) return nullptr;
  auto made = SceneObject::create("障碍组容器" + std::to_string(i + 1), &object());
  made->layer = Layer::Obstacle;
  made->add<BoxCollider>()->isTrigger = true;
  auto container = made->add<ObstacleContainer>();
  container->Deserialize(*info);
  return container;
}

void ObstacleGroup::createPickups(const ObstacleGroupData& data, bool isPlaying) {
  pickupGroups.clear();
  for (auto& record : data.pickupGroups) {
    if (!record) continue;
    auto holder = GetObstacleContainerTrans(record->containerId, false);
    auto made = SceneObject::create(record->name, holder ? holder : Ref(&object()));
    made->layer = Layer::Item;
    pickupGroups.push_back(made->add<PickupSpawnGroup>());
    Transition::TransPickupGroup(*pickupGroups.back(), *record, isPlaying);
  }
}

Ref<SceneObject> ObstacleGroup::GetObstacleContainerTrans(int id, bool isPlaying) const {
  for (auto& container : obstacleContainers) {
    if (!container || container->containerId != id) continue;
    if (!isPlaying || container->type != ObstacleContainerType::曲线移动) return &container->object();
    container->AddChildInSplineMode();
    return container->Child;
  }
  return nullptr;
}
Ref<SceneObject> ObstacleGroup::containerOrSelf(int containerId) {
  auto holder = containerId ? GetObstacleContainerTrans(containerId, true) : nullptr;
  return holder ? holder : Ref(&object());
}

// ---- Showing the layout -----------------------------------------------------------------------------
void ObstacleGroup::ShowObstacles() {
  startShow = !obstacleInfoList.empty() || !obstacleTriggerInfoList.empty() || !propSpawnInfos.empty() ||
              !pickupGroups.empty() || !monsterInfoList.empty();
  if (isShown_) return;  // otherwise, the objects would be created twice
  isShown_ = true;
  showAllContainer = true;
  sortObstacles();
  obstacleObjs.assign(obstacleInfoList.size(), nullptr);
  obstacleComps.assign(obstacleInfoList.size(), nullptr);
  shownIndices_.clear();
  collectWaitingObstacles();
  curObstacleTriggerIndex = curObsShowID = curObsHideID = 0;
  placeProps();
  for (auto& group : pickupGroups)
    if (group) group->isInvitation = group->isTelephoneFare = false;
  monsterObjs.assign(monsterInfoList.size(), nullptr);
}

void ObstacleGroup::sortObstacles() {
  if (!parentGround && object().parent()) parentGround = object().parent()->get<Ground>();
  auto start = parentGround ? parentGround->StartPoint() : nullptr;
  bool isReverse = GroundManager::isRoadReversed();
  if (!start || (isSorted && sortOrder == isReverse)) return;
  auto way = [&, from = start->position()](const std::shared_ptr<ObstacleComponentFieldInfo>& info) {
    return info ? (object().toWorld(info->localPosition) - from).lengthSquared() : 0;
  };
  std::stable_sort(obstacleInfoList.begin(), obstacleInfoList.end(),
                   [&](auto& a, auto& b) { return isReverse ? way(a) > way(b) : way(a) < way(b); });
  isSorted = true;
  sortOrder = isReverse;
}

void ObstacleGroup::collectWaitingObstacles() {
  waiting_.clear();
  poseVersionWhenCollected_ = object().poseVersion();
  for (size_t i = 0; i < obstacleInfoList.size(); ++i) {
    auto& info = obstacleInfoList[i];
    if (!info || info->isSpawned) continue;
    float near = info->useOwnShowDistance ? info->showDistance : ShowDistance;
    waiting_.push_back({object().toWorld(info->localPosition), near * near, int(i)});
  }
}

static bool appears(float chance) { return float(Random::range(0, 100)) / 100 < chance; }

void ObstacleGroup::placeProps() {
  props.assign(propSpawnInfos.size(), nullptr);
  auto pools = SpawnManager::Instance();
  for (size_t i = 0; i < props.size() && pools; ++i) {
    auto& info = propSpawnInfos[i];
    if (!info || !appears(info->showRate)) continue;
    auto prop = pools->GetSpawnObject(SpawnType::道具, info->spawnID);
    if (!prop) continue;
    prop->setParent(&object());
    if (auto item = prop->get<PropSpawn>()) item->DeSerialize(*info);
    prop->setActive(true);
    props[i] = prop;
  }
}

// ---- Every frame ------------------------------------------------------------------------------------
// Some of the functions below check `startShow` again, in case showing an object calls `PutbackObstacles`.
void ObstacleGroup::onFrame() {
  if (!startShow || !Master::IsGameRun()) return;
  auto hero = HeroView::now();
  if (!hero) return;
  if (showAllContainer) resetContainers();
  if (poseVersionWhenCollected_ != object().poseVersion()) collectWaitingObstacles();
  showObstacles(*hero);
  hideObstacles(*hero);
  showPickups(*hero);
  showMonsters(*hero);
  createNextTrigger();
}

void ObstacleGroup::resetContainers() {
  showAllContainer = false;
  for (size_t i = 0; i < obstacleContainers.size(); ++i) {
    auto& info = obstacleContainerList[i];
    if (!info) continue;
    // A container may have been destroyed at the end of its path.
    if (!obstacleContainers[i]) obstacleContainers[i] = createContainer(i);
    obstacleContainers[i]->Deserialize(*info);
    obstacleContainers[i]->Init();
  }
}

void ObstacleGroup::showObstacles(const HeroView& hero) {
  bool hasShownAny = false;
  for (size_t i = 0; i < waiting_.size() && startShow; ++i) {
    auto& next = waiting_[i];
    bool isNear = hero.isReverse ? -hero.ahead(next.place) < ReverseShowDistance
                                 : hero.distanceSquared(next.place) < next.showDistanceSquared;
    if (!isNear) continue;
    hasShownAny = true;
    ShowObstacleByInfo(size_t(std::exchange(next.record, -1)));
  }
  if (hasShownAny) std::erase_if(waiting_, [](auto& w) { return w.record < 0; });
}

void ObstacleGroup::ShowObstacleByInfo(size_t i) {
  auto info = obstacleInfoList[i];
  info->isSpawned = true;
  info->isHide = !appears(info->showRate);
  if (info->isHide) return;
  auto pools = SpawnManager::Instance();
  auto obstacle = pools ? pools->GetObjectFromPool(info->obstacleID) : nullptr;
  if (!obstacle) return;
  obstacle->setParent(containerOrSelf(info->containerId));
  obstacleObjs[i] = obstacle;
  shownIndices_.push_back(int(i));
  auto component = obstacleComps[i] = obstacle->get<ObstacleComponent>();
  if (component) component->Deserialize(*info);
  obstacle->setActive(true);
  if (component) component->Init(nullptr);
}

void ObstacleGroup::hideObstacles(const HeroView& hero) {
  for (size_t i = 0; i < shownIndices_.size();) {
    auto record = size_t(shownIndices_[i]);
    if (obstacleObjs[record] && !isLeftBehind(record, hero)) {
      ++i;
      continue;
    }
    if (obstacleObjs[record]) HideObstacleByInfo(record);
    shownIndices_[i] = shownIndices_.back();
    shownIndices_.pop_back();
  }
}

bool ObstacleGroup::isLeftBehind(size_t i, const HeroView& hero) const {
  auto* obstacle = obstacleComps[i].get();
  Vec3 place = obstacle ? obstacle->ObstacleTrans().position() : obstacleObjs[i]->position();
  float ahead = hero.ahead(place), far = hero.isReverse ? ReverseHideDistance : HideDistance;
  if (hero.isReverse ? ahead <= 0 : ahead >= 0) return false;
  if (obstacle && obstacle->useOwnHideDistance) far = obstacle->OwnHideDistance;
  return hero.distanceSquared(place) > far * far;
}

void ObstacleGroup::HideObstacleByInfo(size_t i) {
  obstacleInfoList[i]->isHide = true;
  auto gone = std::exchange(obstacleObjs[i], nullptr);
  if (auto pools = SpawnManager::Instance()) pools->AddObjectToPool(gone);
}

void ObstacleGroup::showPickups(const HeroView& hero) {
  for (auto& group : pickupGroups) {
    if (!group || group->isSpawned || group->isTriggerCreate) continue;
    if (group->spawnGroupTriggerType == SpawnGroupTriggerType::触发器激活) continue;
    bool hasOwnDistance = group->spawnGroupTriggerType == SpawnGroupTriggerType::自定义距离激活;
    float near = hasOwnDistance ? group->distance : ShowDistance;
    if (hero.distanceSquared(group->StartPickupPosition()) < near * near) group->ShowPickup();
  }
}

// On a reversed road, the position must be in front of the hero and more than `ReverseShowDistance` away.
bool ObstacleGroup::isInShowRange(Vec3 localPosition, float near, const HeroView& hero) const {
  Vec3 place = object().toWorld(localPosition);
  float away = hero.distanceSquared(place);
  if (!hero.isReverse) return away < near * near;
  return hero.ahead(place) > 0 && away > ReverseShowDistance * ReverseShowDistance;
}

void ObstacleGroup::showMonsters(const HeroView& hero) {
  for (size_t i = 0; i < monsterInfoList.size() && startShow; ++i) {
    auto& info = monsterInfoList[i];
    if (info && !info->isSpawned && isInShowRange(info->localPosition, info->showDistance, hero)) ShowMonsterByInfo(i);
  }
}

void ObstacleGroup::ShowMonsterByInfo(size_t i) {
  auto info = monsterInfoList[i];
  info->isSpawned = true;
  auto pools = SpawnManager::Instance();
  auto monster = pools ? pools->GetSpawnObject(SpawnType::怪物, info->monsterID) : nullptr;
  if (!monster) return;
  monster->setParent(&object());
  monster->setActive(true);
  monsterObjs[i] = monster;
  if (auto control = monster->get<MonsterControl>()) {
    info->SetMonsterFileInfo(*control);
    control->Init();
  }
  if (MonsterManager::Instance) MonsterManager::Instance->AddMonsterInGround(monster);
}

int ObstacleGroup::showTargets(const std::vector<int>& ids, int most) {
  auto isWanted = [&](int id) { return std::ranges::find(ids, id) != ids.end(); };
  if (std::ranges::none_of(monsterInfoList, [&](auto& info) { return info && isWanted(info->monsterID); })) return most;
  std::vector<Ref<MonsterControl>> here;
  for (auto& monster : object().getAllInChildren<MonsterControl>())
    if (isWanted(monster->monsterID)) here.push_back(monster);
  for (size_t i = 0; i < monsterInfoList.size() && int(here.size()) < most; ++i) {
    auto& info = monsterInfoList[i];
    if (!info || info->isSpawned || !isWanted(info->monsterID)) continue;
    ShowMonsterByInfo(i);
    if (auto monster = monsterObjs[i] ? monsterObjs[i]->get<MonsterControl>() : nullptr) here.push_back(monster);
  }
  if (int(here.size()) > most) here.resize(size_t(std::max(most, 0)));
  for (auto& monster : here) monster->ShowImmediately();
  return int(here.size());
}

// Creates one trigger per frame, regardless of its distance.
void ObstacleGroup::createNextTrigger() {
  if (!startShow || curObstacleTriggerIndex >= int(obstacleTriggerInfoList.size())) return;
  auto info = obstacleTriggerInfoList[size_t(curObstacleTriggerIndex++)];
  auto pools = SpawnManager::Instance();
  auto made = info && pools ? pools->GetObjectFromPool(info->ObstacleID) : nullptr;
  if (!made) return;
  auto trigger = made->get<ObstacleTrigger>();
  if (!trigger) return pools->AddObjectToPool(made);
  made->setParent(containerOrSelf(info->containerId));
  obstacleTriggerList.push_back(trigger);
  made->setActive(true);
  trigger->DeSerialize(info);
  trigger->Init();
}

// ---- One at a time ----------------------------------------------------------------------------------
void ObstacleGroup::UpdateShowObstacles() {
  auto hero = HeroView::now();
  auto i = size_t(curObsShowID);
  if (!hero || i >= obstacleObjs.size()) return;
  auto& info = obstacleInfoList[i];
  if (info && !isInShowRange(info->localPosition, ShowDistance, *hero)) return;
  ++curObsShowID;
  std::erase_if(waiting_, [i](auto& w) { return size_t(w.record) == i; });
  if (info && !info->isSpawned) ShowObstacleByInfo(i);
}

void ObstacleGroup::UpdateHideObstacles() {
  auto hero = HeroView::now();
  auto i = size_t(curObsHideID);
  if (!hero || i >= obstacleObjs.size() || !obstacleObjs[i] || !isLeftBehind(i, *hero)) return;
  ++curObsHideID;
  std::erase(shownIndices_, int(i));
  HideObstacleByInfo(i);
}

// ---- Returning objects to the pools -----------------------------------------------------------------
void ObstacleGroup::PutbackObstacles() {
  startShow = isShown_ = false;
  for (auto& info : obstacleInfoList)
    if (info) info->isSpawned = false;
  for (auto& info : monsterInfoList)
    if (info) info->isSpawned = false;
  waiting_.clear();
  shownIndices_.clear();
  auto obstacles = std::exchange(obstacleObjs, {});
  auto pools = SpawnManager::Instance();
  for (auto last = obstacles.rbegin(); last != obstacles.rend() && pools; ++last) pools->PutbackSpawnObject(*last);
  putBackChildren(props);
  putBackPickups();
  putBackChildren(buffProps);
  putBackMonsters();
  removeTriggers();
  if (auto piece = object().parent()) piece->sendUp("OnPutbackObstaclesObstacleOver", Need::None);
}

// Objects that were collected are no longer children of the layout and are skipped.
void ObstacleGroup::putBackChildren(std::vector<Ref<SceneObject>>& objects) {
  auto pools = SpawnManager::Instance();
  for (auto& thing : std::exchange(objects, {}))
    if (thing && thing->parent() == &object() && pools) pools->PutbackSpawnObject(thing);
}

void ObstacleGroup::putBackPickups() {
  for (auto& group : pickupGroups) {
    if (!group) continue;
    for (int i = 0; group->isSpawned && i < int(group->pickupArr.size()); ++i) group->HidePickup(i);
    group->isSpawned = false;
  }
}

// Removes the monsters that are still on the road piece without counting them as killed.
void ObstacleGroup::putBackMonsters() {
  auto pools = SpawnManager::Instance();
  for (auto& monster : std::exchange(monsterObjs, {})) {
    if (!monster || monster->parent() != &object()) continue;
    if (MonsterManager::Instance)
      MonsterManager::Instance->RemoveMonsterOutGround(monster, 0);
    else if (pools)
      pools->AddObjectToPool(monster);
  }
}

// A trigger can fire only once, so new ones are created the next time the layout is shown.
void ObstacleGroup::removeTriggers() {
  for (auto& trigger : std::exchange(obstacleTriggerList, {})) {
    if (!trigger || !trigger->object().isSelfOrDescendantOf(object())) continue;
    trigger->object().setActive(false);
    destroy(Ref(&trigger->object()));
  }
}

}  // namespace game
