#pragma once
#include "engine/input/Input.h"
#include "game/common/gamedata/GameEventDispatcher.h"

namespace game {

// Published when a table has been reloaded, or when something else has changed that affects prices or offers. Screens
// update themselves when they receive it.
struct TablesEvent : GameEvent {
  static constexpr const char* Tag = "TablesEvent";
  TablesEvent() : GameEvent(Tag) {}
  static inline double publishedAt = -1;  // `Input::now()` at the last event; -1 if there was none
  static void publish() {
    publishedAt = Input::now();
    GameEventDispatcher::dispatcherEvent(nullptr, TablesEvent());
  }
  template <class Listener>
  static void listen(Listener* component, void (Listener::*operation)(Ref<Object>, const GameEvent&)) {
    GameEventDispatcher::addListener(Tag, {component, operation});
  }
};

}  // namespace game
