#pragma once
#include "game/effects/TapAttack.h"

namespace game {

// An enemy that is knocked away by a tap. Tapping it also counts as correct input in the tutorial.
class TapAttackLocal final : public TapTarget {
 public:
  COMPONENT(TapAttackLocal, TapTarget)
  void onEnable() override;
  void onFrame() override;
};

}  // namespace game
