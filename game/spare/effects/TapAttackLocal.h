#pragma once
#include "game/effects/TapAttack.h"

namespace game {

class TapAttackLocal final : public TapTarget {  // waits from the start, and tells the lesson of the tap
 public:
  COMPONENT(TapAttackLocal, TapTarget)
  void onEnable() override;
  void onFrame() override;
};

}  // namespace game
