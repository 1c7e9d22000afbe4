// A new day begins at a start, when the game comes back from the background, and at midnight in an open game. Whatever is
// counted by the day begins anew here, and a screen that shows such a thing looks again:
//
//   eachDay(this, &RankManager::Read);  // now, and whenever a new day begins
//
// A component has one thing to do then, and is told while it is live: a screen says so each time that it is shown.
#pragma once
#include "game/common/Common.h"

namespace game {

void eachDay(CallBack_Void begin);  // for services that are no components
void eachDay(const Ref<Component>& who, CallBack_Void begin);
template <std::derived_from<Component> T, class Base> void eachDay(T* who, void (Base::*begin)()) {
  eachDay(Ref<Component>(who), whileAlive(who, begin));
}

}  // namespace game
