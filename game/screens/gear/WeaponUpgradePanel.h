#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class Image;
}

namespace game {

class WeaponUpgradePanel final : public Component {  // a weapon's level as stars; it rises on the weapon's own screen
 public:
  COMPONENT(WeaponUpgradePanel, Component, weaponId, stars, (weaponPos, "needed"), OnUpgradeMax, OnUpgradeClick,
            OnClose, Show)
  static inline Ref<WeaponUpgradePanel> instance;
  static void Show(int weaponId);
  void onCreate() override;

  int weaponId = 0;
  std::vector<Ref<Image>> stars;
  Ref<SceneObject> weaponPos;
  void OnUpgradeMax();
  void OnUpgradeClick() {}
  void OnClose();

 private:
  void RefreshPage();
  void CreateWeaponModel();
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
};

}  // namespace game
