#pragma once
#include "game/effects/TapAttack.h"

namespace game {

// Can be tapped from the start. A tap also counts as correct input in the tutorial.
class TapAttackLocal final : public TapTarget {
 public:
  COMPONENT(TapAttackLocal, TapTarget)
  void onEnable() override;
  void onFrame() override;
};

}  // namespace game
