// Calls functions when a new day begins, to reset daily counters and update the screens that show them:
//
//   onNewDay(this, &RankManager::Read);  // calls it immediately, and again whenever a new day begins
//
// A new day is detected at midnight or, if the game is in the background at that time, when the player returns to it.
//
// Each component can have only one callback. At the beginning of a day, it is called only if the component is enabled
// and its object is active. A screen should therefore call `onNewDay` every time it is shown.
#pragma once
#include "game/common/Common.h"

namespace game {

void onNewDay(CallBack_Void begin);  // for callbacks that are never removed
void onNewDay(const Ref<Component>& who, CallBack_Void begin);
template <std::derived_from<Component> T, class Base> void onNewDay(T* who, void (Base::*begin)()) {
  onNewDay(Ref<Component>(who), whileAlive(who, begin));
}

}  // namespace game
