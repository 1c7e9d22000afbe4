#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Tells `WeaponDriver` when to replace the models in the driver's hands. This component must be on the same object as
// the driver's animator, so that the animator's clips can call `OnGunUpgradeHalf`.
class UIDriverControl final : public Component {
 public:
  COMPONENT(UIDriverControl, Component, isWork, OnGunUpgradeHalf)
  bool isWork = false;
  void OnGunUpgradeHalf();
};

}  // namespace game
