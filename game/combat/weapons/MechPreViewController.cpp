/*
 * Fills the preview containers with mechs and recycles their shots. ShowMechPreView switches the
 * containers and then has LoadMechModel spawn a mech for each visible one, which passes the stage
 * on to the model and the gun. GetSpawnObjectByPrefab and AddObjectToPool share a pool whose key
 * is the object's name, so a shot must keep the name of its template until it is returned.
 */
#include "game/combat/weapons/MechPreViewController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "game/combat/shots/Bullet.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/run/player/PlayerModelController.h"

namespace game {

REGISTER(MechPreViewController)

void MechPreViewController::onCreate() {
  instance = this;
  objectDicPool.clear();
  for (auto& shot : world.findAll<Bullet>()) destroy(Ref<SceneObject>(&shot->object()));
}

// ---- Mechs ------------------------------------------------------------------------------------------
void MechPreViewController::setPairMode(bool isPair) {
  if (MechContainerLeft) MechContainerLeft->setActive(isPair);
  if (MechContainerRight) MechContainerRight->setActive(isPair);
  if (MechContainerCenter) MechContainerCenter->setActive(!isPair);
}

void MechPreViewController::ShowMechPreView(int type, int mechIndex) {
  if (type < 1 || type > 3) return;
  setPairMode(type < 3);
  if (type == 3) return LoadMechModel(mechIndex, 3, MechContainerCenter);
  LoadMechModel(mechIndex, type, MechContainerLeft);
  LoadMechModel(mechIndex, type + 1, MechContainerRight);
}

void MechPreViewController::LoadMechModel(int mechIndex, int level, Ref<SceneObject> parent) {
  auto mech = parent ? spawn("Mechs/Mech" + std::to_string(mechIndex), Vec3::zero, Quat::identity) : nullptr;
  if (!mech) return;
  mech->setParent(parent, true);
  mech->setLocalPosition({});
  // Each load replaces this reference, so after a pair has loaded it belongs to the mech on the
  // right.
  playerModelCtrl = mech->get<PlayerModelController>();
  if (playerModelCtrl) playerModelCtrl->ShowMechPreView(level);
  if (auto gun = mech->getInChildren<BulletEmitter>(true)) gun->StartMechPreView(mechIndex, level);
}

// ---- Shots ------------------------------------------------------------------------------------------
Ref<SceneObject> MechPreViewController::GetSpawnObjectByPrefab(Ref<SceneObject> prefab) {
  if (!prefab) {
    Log::error("creating a shot for the mech preview failed: no prefab");
    return nullptr;
  }
  auto& idle = objectDicPool[prefab->name];
  // Drops shots that were destroyed while they lay in the pool.
  std::erase_if(idle, [](auto& o) { return !o; });
  if (!idle.empty()) {
    auto taken = idle.front();
    idle.erase(idle.begin());
    // The shot is still inactive from AddObjectToPool, and this function doesn't activate it.
    taken->setParent(nullptr);
    return taken;
  }
  auto made = world.copy(prefab, {0, 1000, 0}, Quat());
  // AddObjectToPool files the copy under this name, which must equal the key that is looked up
  // above.
  made->name = prefab->name;
  return made;
}
void MechPreViewController::AddObjectToPool(Ref<SceneObject> obj) {
  if (!obj) return;
  obj->setActive(false);
  obj->setParent(&object());
  auto& idle = objectDicPool[obj->name];
  // A shot that is listed twice would be handed out to two users.
  if (std::find(idle.begin(), idle.end(), obj) != idle.end()) return Log::info(obj->path() + " already exist");
  idle.push_back(obj);
}

}  // namespace game
