#pragma once
#include "game/ui/framework/InventoryView.h"

namespace engine {
class Image;
}

namespace game {

class WeaponUpgradePanel final
    : public InventoryView {  // a weapon's level as stars; it rises on the weapon's own screen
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
  void onOwnedChange(int) override { RefreshPage(); }
};

}  // namespace game
