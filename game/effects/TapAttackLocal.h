#pragma once
#include "game/effects/TapAttack.h"

namespace game {

// The enemy with which the tutorial teaches the player to tap. During the tutorial, it reacts only to the tap that the
// tutorial asks for. Otherwise, it could already be gone by then.
class TapAttackLocal final : public TapTarget {
 public:
  COMPONENT(TapAttackLocal, TapTarget)
  void onEnable() override;
  void onFrame() override;
};

}  // namespace game
