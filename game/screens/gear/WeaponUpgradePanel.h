#pragma once
#include "game/ui/framework/InventoryView.h"

namespace engine {
class Image;
}

namespace game {

// Shows a weapon's level as stars. The weapon is upgraded in DemoWeaponUI.
class WeaponUpgradePanel final : public InventoryView {
 public:
  COMPONENT(WeaponUpgradePanel, InventoryView, weaponId, stars, (weaponPos, "needed"), OnUpgradeMax, OnUpgradeClick,
            OnClose, Show)
  static inline Ref<WeaponUpgradePanel> instance;
  static void Show(int weaponId);
  void onCreate() override { instance = this; }

  int weaponId = 0;
  std::vector<Ref<Image>> stars;
  Ref<SceneObject> weaponPos;
  void OnUpgradeMax();
  void OnUpgradeClick() {}
  void OnClose();

 private:
  void RefreshPage();
  void CreateWeaponModel();
  void onInventoryChange(int) override { RefreshPage(); }
};

}  // namespace game
