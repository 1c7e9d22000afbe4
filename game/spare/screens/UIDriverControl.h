#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Must be on the same object as the animator of an armour's driver, because the animator's clips call it.
class UIDriverControl final : public Component {
 public:
  COMPONENT(UIDriverControl, Component, isWork, OnGunUpgradeHalf)
  bool isWork = false;
  void OnGunUpgradeHalf();
};

}  // namespace game
