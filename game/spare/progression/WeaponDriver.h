#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class Item;
class UIArmorManager;

// Shows an armour's two guns in the hands of a driver, and changes them while an upgrade is played.
class WeaponDriver final : public Component {
 public:
  COMPONENT(WeaponDriver, Component, gunPos1, gunPos2, rolePos, driverAnimator, PlayAni, PlayUpgeade, OnGunUpgradeHalf)
  static inline Ref<WeaponDriver> instance;  // the last one shown
  Ref<SceneObject> gunPos1, gunPos2, rolePos;
  Ref<Animator> driverAnimator;
  void onEnable() override { instance = this; }

  void PlayAni(int _weaponId);  // first of all
  void PlayUpgeade();
  void OnGunUpgradeHalf() { CreateWeapons(); }
  void CreateWeapons();
  Ref<Animator> CreateWeaponModel(int level, Ref<SceneObject> mountPoint);  // that of the new gun, if it has one
  void CreateRole() {}
  static void DeleteAllChild(Ref<SceneObject> mountPoint);

 private:
  int weaponId = 0;
  std::shared_ptr<Item> weaponItem;
  Ref<UIArmorManager> weaponManager;
  Ref<Animator> gunAni1, gunAni2;
};

}  // namespace game
