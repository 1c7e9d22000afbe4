#pragma once
#include "game/common/gamedata/GameEvent.h"

namespace game {

struct FirePointUpdateEvent : GameEvent {  // emitters look for their fire points again
  static constexpr const char* Name = "FirePoint_Update_EVT";
  FirePointUpdateEvent() : GameEvent(Name) {}
};

}  // namespace game
