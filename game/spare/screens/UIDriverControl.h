#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class UIDriverControl final : public Component {  // beside the animator of an armour's driver
 public:
  COMPONENT(UIDriverControl, Component, isWork, OnGunUpgradeHalf)
  bool isWork = false;
  void OnGunUpgradeHalf();
};

}  // namespace game
