#include "game/effects/Lifetimes.h"

#include "game/run/movement/Master.h"

namespace game {

REGISTER(DestroyObject)
REGISTER(EffectScript)
REGISTER(Delay)

void DestroyObject::onEnable() {
  dTime = 0;
  isEnable = true;
}
void DestroyObject::onFrame() {
  if (!isEnable) return;
  if (!isGame || Master::GameState == GameState::Running) dTime += Time::delta;
  if (dTime < DisableTime) return;
  isEnable = false;
  destroy(refTo(&object()));
}

void Delay::onEnable() {
  if (start) return;
  object().setActive(false);
  callLater("DelayFunc", delayTime);
  start = true;
}
void Delay::onDisable() {
  start = false;
  cancelCalls("DelayFunc");
}
void Delay::DelayFunc() {
  object().setActive(true);
  start = object().isActive();  // false if a parent is hidden; the delay then starts again when the parent is shown
}

}  // namespace game
