// Components for the particle effects of the 3D models shown on UI screens.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

enum class WeaponEvoQuality : int;

void setAllActive(const std::vector<Ref<SceneObject>>&, bool isShown);  // ignores null objects

class UIWeaponModelController final : public Component {
 public:
  COMPONENT(UIWeaponModelController, Component, weaponPars, SetPars)
  std::vector<Ref<SceneObject>> weaponPars;  // particle effects
  void SetPars(bool isShow);
  void ShowEvoState(WeaponEvoQuality) {}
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
  std::string BoneName;  // path of the bone to which UIAnimatorControl attaches the effect
  int showCount = 0;
  void onEnable() override;
};

}  // namespace game
