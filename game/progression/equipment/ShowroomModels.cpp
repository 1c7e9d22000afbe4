/*
 * Switches the particle effects of weapon and device models on and off together, and removes a
 * one-time effect at its second showing.
 */
#include "game/progression/equipment/ShowroomModels.h"

namespace game {

REGISTER(UIWeaponModelController)
REGISTER(UIDeviceModelCtrl)
REGISTER(ParticleToBone)

void setAllActive(const std::vector<Ref<SceneObject>>& objects, bool isShown) {
  for (auto& object : objects)
    if (object) object->setActive(isShown);
}
void UIWeaponModelController::SetPars(bool isShow) { setAllActive(weaponPars, isShow); }
void UIDeviceModelCtrl::ShowPartis(bool isShow) { setAllActive(DevicePartis, isShow); }

void ParticleToBone::onEnable() {
  // The first enabling raises `showCount` to 1 and leaves the effect alone.
  if (++showCount <= 1) return;
  object().setActive(false);
  destroy(Ref(&object()));
}

}  // namespace game
