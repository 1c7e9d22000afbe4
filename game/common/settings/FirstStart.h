#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Clears what an earlier installation may have left in the settings, at the first start on a device. Stands before all
// other services: what they store must not go with it.
class FirstStart final : public Component {
 public:
  COMPONENT(FirstStart, Component)
  void onCreate() override;
};

}  // namespace game
