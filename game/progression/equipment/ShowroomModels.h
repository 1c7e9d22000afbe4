// What stands on the models of weapons, devices and armour in the showroom.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

enum class WeaponEvoQuality : int;

void showAll(const std::vector<Ref<SceneObject>>&, bool isShown);  // those that are there

class UIWeaponModelController final : public Component {
 public:
  COMPONENT(UIWeaponModelController, Component, weaponPars, SetPars)
  std::vector<Ref<SceneObject>> weaponPars;  // its particles
  void SetPars(bool isShow);
  void ShowEvoState(WeaponEvoQuality) {}  // all stages look alike
  void PlayEvo(int /*equipId*/) {}
};

class UIDeviceModelCtrl final : public Component {
 public:
  COMPONENT(UIDeviceModelCtrl, Component, DevicePartis, ShowPartis)
  std::vector<Ref<SceneObject>> DevicePartis;
  void ShowPartis(bool isShow);
};

class ParticleToBone final : public Component {  // an effect that shows once, at a bone of the model
 public:
  COMPONENT(ParticleToBone, Component, BoneName, showCount)
  std::string BoneName;
  int showCount = 0;
  void onEnable() override;
};

}  // namespace game
