/*
 * While enabled, waits for `OtherAniEvent` and plays the clip it names on `ani` if the event
 * carries this receiver's id and its sender is near enough.
 */
#include "game/obstacles/scripts/OtherAniEvent.h"

#include "engine/motion/ClipPlayer.h"
#include "game/common/gamedata/GameEventDispatcher.h"

namespace game {

REGISTER(OtherAniEventReceiver)

void OtherAniEventReceiver::onEnable() {
  GameEventDispatcher::addListener(OtherAniEvent::Name, {this, &OtherAniEventReceiver::OnGetAniEvt});
}
void OtherAniEventReceiver::onDisable() {
  GameEventDispatcher::removeListener(OtherAniEvent::Name, {this, &OtherAniEventReceiver::OnGetAniEvt});
}
void OtherAniEventReceiver::OnGetAniEvt(Ref<Object> sender, const GameEvent& event) {
  auto& asked = static_cast<const OtherAniEvent&>(event);
  auto from = as<SceneObject>(sender);
  if (asked.id != AniObjID || !from || !ani) return;
  // The smaller limit decides: with `receiverDistance` 50 and `limitDis` 20, a sender 30 away is
  // ignored.
  float away = distance(from->position(), object().position());
  if (away < receiverDistance && away < asked.limitDis) ani->play(asked.name);
}

}  // namespace game
