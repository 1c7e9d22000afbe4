#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Clears the settings when the game is started for the first time, unless they contain saved data. Must be created
// before all other services, so that it doesn't delete what they have stored.
class FirstStart final : public Component {
 public:
  COMPONENT(FirstStart, Component)
  void onCreate() override;
};

}  // namespace game
