// Components on the models of weapons and gadgets in the showroom, the 3D scene behind the menu's screens.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

enum class WeaponEvoQuality : int;

void showAll(const std::vector<Ref<SceneObject>>&, bool isShown);  // ignores objects that are null

class UIWeaponModelController final : public Component {
 public:
  COMPONENT(UIWeaponModelController, Component, weaponPars, SetPars)
  std::vector<Ref<SceneObject>> weaponPars;  // particle effects
  void SetPars(bool isShow);
  void ShowEvoState(WeaponEvoQuality) {}  // does nothing, because the model looks the same at every stage
  void PlayEvo(int /*equipId*/) {}
};

class UIDeviceModelCtrl final : public Component {
 public:
  COMPONENT(UIDeviceModelCtrl, Component, DevicePartis, ShowPartis)
  std::vector<Ref<SceneObject>> DevicePartis;
  void ShowPartis(bool isShow);
};

// An effect that is shown once and destroys itself when it is enabled again.
class ParticleToBone final : public Component {
 public:
  COMPONENT(ParticleToBone, Component, BoneName, showCount)
  std::string BoneName;  // not used
  int showCount = 0;
  void onEnable() override;
};

}  // namespace game
