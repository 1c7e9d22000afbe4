#pragma once
#include "game/common/gamedata/GameEvent.h"

namespace game {

struct FirePointUpdateEvent : GameEvent {  // tells weapons to reload the properties of their shots
  static constexpr const char* Name = "FirePoint_Update_EVT";
  FirePointUpdateEvent() : GameEvent(Name) {}
};

}  // namespace game
