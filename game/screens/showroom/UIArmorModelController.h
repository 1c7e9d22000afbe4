#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class UIArmorModelController final : public Component {  // how an armour moves in its screens
 public:
  COMPONENT(UIArmorModelController, Component, weaponPars, parDelyTime, animator, parLifeTime, PlaySelect, ShowWeapon,
            ShowPars, SetPars, HidePars, PlayUpgrade)
  void onCreate() override;

  void PlaySelect(int aniId, bool fromLeft, bool isSelectIn);  // its item - 1100
  void ShowWeapon(bool isWeapon);
  void ShowPars();  // for a moment
  void SetPars();
  void HidePars();
  void PlayUpgrade(int /*roleId*/) {}

  std::vector<Ref<SceneObject>> weaponPars;
  float parDelyTime = 0.2f, parLifeTime = 3;  // seconds
  Ref<Animator> animator;
};

}  // namespace game
