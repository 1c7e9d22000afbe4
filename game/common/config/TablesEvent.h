#pragma once
#include "game/common/gamedata/GameEventDispatcher.h"

namespace game {

// A table has changed, or something else that prices depend on. Listeners refresh what they show.
struct TablesEvent : GameEvent {
  static constexpr const char* Tag = "TablesEvent";
  TablesEvent() : GameEvent(Tag) {}
  static inline double toldAt = -1;  // in real time
  static void tell() {
    toldAt = Time::realNow;
    GameEventDispatcher::dispatcherEvent(nullptr, TablesEvent());
  }
  template <class Listener>
  static void listen(Listener* component, void (Listener::*operation)(Ref<Object>, const GameEvent&)) {
    GameEventDispatcher::addListener(Tag, {component, operation});
  }
};

}  // namespace game
