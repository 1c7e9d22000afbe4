#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

// Controls the animation and particles of a suit of armour in the menu.
class UIArmorModelController final : public Component {
 public:
  COMPONENT(UIArmorModelController, Component, weaponPars, parDelyTime, animator, parLifeTime, PlaySelect, ShowWeapon,
            ShowPars, SetPars, HidePars, PlayUpgrade, ShowRoleEffect)
  void onCreate() override;

  void PlaySelect(int aniId, bool fromLeft, bool isSelectIn);  // `aniId` is the armour's item ID minus 1100
  void ShowWeapon(bool isWeapon);
  void ShowPars();  // shows the particles after `parDelyTime`, for `parLifeTime`; not used by the game
  void SetPars();
  void HidePars();
  void PlayUpgrade(int /*roleId*/) {}
  void ShowRoleEffect() {}  // called by the heroes' clips; suits of armour have no such effect

  std::vector<Ref<SceneObject>> weaponPars;
  float parDelyTime = 0.2f, parLifeTime = 3;  // seconds
  Ref<Animator> animator;
};

}  // namespace game
