/*
 * Passes the animator's event on to `WeaponDriver`; `isWork` drops a call that arrives while
 * another is still running.
 */
#include "game/spare/screens/UIDriverControl.h"

#include "game/spare/progression/WeaponDriver.h"

namespace game {

REGISTER(UIDriverControl)

void UIDriverControl::OnGunUpgradeHalf() {
  if (isWork) return;
  isWork = true;
  if (auto& driver = WeaponDriver::instance) driver->OnGunUpgradeHalf();
  isWork = false;
}

}  // namespace game
