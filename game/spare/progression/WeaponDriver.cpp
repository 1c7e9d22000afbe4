/*
 * Shows a weapon at its current level on two mounts and plays the upgrade animations. `PlayAni`
 * must come first, because it stores the ID, item and manager that the other functions use.
 * `CreateWeapons` then keeps the animators of both models for `PlayUpgeade`.
 */
#include "game/spare/progression/WeaponDriver.h"

#include "engine/motion/Animator.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/Equipment.h"
#include "game/progression/equipment/UIArmorManager.h"

namespace game {

REGISTER(WeaponDriver)

void WeaponDriver::PlayAni(int _weaponId) {
  weaponId = _weaponId;
  weaponManager = UIArmorManager::instance;
  weaponItem = ItemManager::instance->GetItem(weaponId);
  CreateWeapons();
}
void WeaponDriver::CreateWeapons() {
  if (!weaponItem || !weaponManager) return;
  gunAni1 = CreateWeaponModel(weaponItem->Level(), gunPos1);
  gunAni2 = CreateWeaponModel(weaponItem->Level(), gunPos2);
}
Ref<Animator> WeaponDriver::CreateWeaponModel(int level, Ref<SceneObject> mountPoint) {
  auto model = weaponManager->GetLevelModel(weaponId, level);
  // The old model goes even if there is no new one for this level.
  DeleteAllChild(mountPoint);
  if (!model || !mountPoint) return nullptr;
  attachModel(mountPoint, model);
  return model->get<Animator>();
}
void WeaponDriver::PlayUpgeade() {
  weaponItem = ItemManager::instance->GetItem(weaponId);
  // An animator is null if its mount or model was missing. The models themselves aren't replaced
  // here.
  for (auto& gun : {gunAni1, gunAni2})
    if (gun) gun->setTrigger("IsPlayUpgrade");
  if (driverAnimator) driverAnimator->setTrigger("IsShapeChange");
}
void WeaponDriver::DeleteAllChild(Ref<SceneObject> mountPoint) {
  if (!mountPoint) return;
  for (auto& child : mountPoint->children()) destroy(child);
}

}  // namespace game
