#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class Item;
class UIArmorManager;

// Puts a copy of a mech's model in each of its driver's hands. The copies are replaced during the upgrade animation.
class WeaponDriver final : public Component {
 public:
  COMPONENT(WeaponDriver, Component, gunPos1, gunPos2, rolePos, driverAnimator, PlayAni, PlayUpgeade, OnGunUpgradeHalf)
  static inline Ref<WeaponDriver> instance;  // the component that was enabled last
  Ref<SceneObject> gunPos1, gunPos2, rolePos;
  Ref<Animator> driverAnimator;
  void onEnable() override { instance = this; }

  void PlayAni(int _weaponId);  // sets the weapon and shows it; call this before the other functions
  void PlayUpgeade();
  void OnGunUpgradeHalf() { CreateWeapons(); }
  void CreateWeapons();
  // Returns the animator of the new gun, or null if there is none.
  Ref<Animator> CreateWeaponModel(int level, Ref<SceneObject> mountPoint);
  void CreateRole() {}
  static void DeleteAllChild(Ref<SceneObject> mountPoint);

 private:
  int weaponId = 0;
  std::shared_ptr<Item> weaponItem;
  Ref<UIArmorManager> weaponManager;
  Ref<Animator> gunAni1, gunAni2;
};

}  // namespace game
