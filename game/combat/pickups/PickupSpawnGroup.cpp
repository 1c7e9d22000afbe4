/*
 * Fills the group's stored positions with pickups from the pool and gives them back one by one.
 * `ShowPickup` prepares `pickupArr` and starts the `placePickups` routine, which first settles the
 * marked index and then fills slot after slot. A slot stays null until its turn, or if the pool
 * had nothing to give. The editor methods convert child objects into `position` entries and back,
 * and leave `pickupArr` alone.
 */
#include "game/combat/pickups/PickupSpawnGroup.h"

#include "engine/core/Random.h"
#include "engine/physics/Collider.h"
#include "game/common/log/VelkarLog.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(PickupSpawnGroup)

void PickupSpawnGroup::onTriggerEnter(Ref<Collider> other) {
  auto& touching = other->object();
  bool isHero = touching.tag == "Player" && touching.name == "Player";
  // `ShowPickup` sets `isSpawned`, so touching the group again doesn't start a second round.
  if (isHero && spawnGroupTriggerType == SpawnGroupTriggerType::触发器激活 && !isSpawned) ShowPickup();
}

Vec3 PickupSpawnGroup::StartPickupPosition() const {
  return position.empty() ? object().position() : object().toWorld(position.front());
}

void PickupSpawnGroup::ShowPickup() {
  // Slot `i` belongs to `position[i]`. The routine loops over this array, so it must have its full
  // size before the routine starts.
  pickupArr.assign(position.size(), nullptr);
  isDropBinggan = isDropBox = false;
  boxPosId = -1;
  isSpawned = true;
  startRoutine("placePickups");
}

void PickupSpawnGroup::chooseMarkedPickup() {
  isDropBinggan = fruitRate > float(Random::range(0, 100));
  // An invitation or telephone fare picks from all positions. Otherwise the range counted from 1
  // is converted to an index: with a minimum of 2 and a maximum of 4, the result is 1, 2 or 3.
  if (isInvitation || isTelephoneFare)
    boxPosId = Random::range(0, int(position.size()));
  else if (isDropBinggan)
    boxPosId = Random::range(minFruitIndex, maxFruitIndex + 1) - 1;
}

Routine PickupSpawnGroup::placePickups() {
  chooseMarkedPickup();
  for (int i = 0; i < int(pickupArr.size()); ++i) {
    pickupArr[size_t(i)] = place(i);
    if (spawnGroupShowType == SpawnGroupShowType::顺序出现)
      co_await seconds(interval);
    else
      co_await nextFrame();
  }
}

Ref<SceneObject> PickupSpawnGroup::place(int i) {
  auto pools = SpawnManager::Instance();
  auto pickup = pools ? pools->GetSpawnObject(SpawnType::收集物, spawnID) : nullptr;
  if (!pickup) {
    VelkarLog::Log(i == boxPosId ? "Init Pickup == null 1" : "Init Pickup == null 2");
    return nullptr;
  }
  constexpr float anglePerPickup = 20;  // difference in rotation between neighbouring coins or diamonds, in degrees
  pickup->setParent(&object());
  pickup->setLocalPosition(position[size_t(i)]);
  // The marked pickup gets a neutral world rotation, which cancels the group's rotation; the
  // others get a neutral local one and so tilt with the group.
  i == boxPosId ? pickup->setRotation({}) : pickup->setLocalRotation({});
  // Pickup 3, for example, is turned by 3 * 20 = 60 degrees.
  if (spawnID <= 2) pickup->rotate({0, float(i) * anglePerPickup, 0});
  pickup->setActive(true);
  if (auto item = pickup->get<PickupSpawn>()) {
    item->Init();
    item->SetParabolaAttribute(spawnGroupEffectType, startSpeed, height, time, shift, forward);
    item->isAbsorb = isAutoAbsorb;
    item->isSkill = false;
  }
  return pickup;
}

void PickupSpawnGroup::HidePickup(int i) {
  stopRoutine("placePickups");
  if (i < 0 || i >= int(pickupArr.size())) return;
  // Emptying the slot first means that a second call for the same index returns nothing to the
  // pool twice.
  auto pickup = std::exchange(pickupArr[size_t(i)], nullptr);
  auto pools = SpawnManager::Instance();
  if (pickup && pickup->parent() == &object() && pools) pools->PutbackSpawnObject(pickup);
}

// ---- For the level editor ---------------------------------------------------------------------------
void PickupSpawnGroup::Serialize() { spawnGroupType == SpawnGroupType::手动 ? ManualSerialize() : SplineSerialize(); }
void PickupSpawnGroup::ManualSerialize() {
  auto placedPickups = object().children();
  // Without children the stored positions are kept, so saving twice in a row doesn't erase the
  // layout.
  if (placedPickups.empty()) return;
  position = emptyValue;
  for (auto& pickup : placedPickups) {
    position.push_back(pickup->localPosition());
    destroyNow(pickup);
  }
}
void PickupSpawnGroup::SplineSerialize() {
  auto first = object().child(0);
  if (first && first->name.starts_with("point")) {  // the points of the curve, which are replaced by pickups
    VelkarLog::Log("CreatePickUp");
    object().send("CreateGolds", Need::None);
    object().send("HideSplineController", Need::None);
  }
  // Must come last, because it stores whatever children exist at this point.
  ManualSerialize();
}

void PickupSpawnGroup::Deserialize() {
  auto pools = SpawnManager::Instance();
  // Existing children would otherwise be duplicated and then stored twice by the next `Serialize`.
  if (!pools || object().childCount()) return;
  for (auto& place : position) {
    auto pickup = pools->GetSpawnObjectInEdit(SpawnType::收集物, spawnID);
    if (!pickup) return;
    pickup->setParent(&object());
    pickup->setLocalPosition(place);
    pickup->setRotation({});
    pickup->setActive(true);
  }
}

}  // namespace game
