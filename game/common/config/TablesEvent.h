#pragma once
#include "game/common/gamedata/GameEventDispatcher.h"

namespace game {

// Published when a table has been reloaded, or when something else has changed that affects prices or offers. Screens
// update themselves when they receive it.
struct TablesEvent : GameEvent {
  static constexpr const char* Tag = "TablesEvent";
  TablesEvent() : GameEvent(Tag) {}
  static void publish() { GameEventDispatcher::dispatcherEvent(nullptr, TablesEvent()); }
  template <class Listener>
  static void listen(Listener* component, void (Listener::*operation)(Ref<Object>, const GameEvent&)) {
    GameEventDispatcher::addListener(Tag, {component, operation});
  }
};

}  // namespace game
