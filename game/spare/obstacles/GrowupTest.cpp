/*
 * Reports the first contact with the player after each enabling.
 */
#include "game/spare/obstacles/GrowupTest.h"

#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/spare/run/Events.h"

namespace game {

REGISTER(GrowupTest)

void GrowupTest::onTriggerEnter(Ref<Collider> other) {
  // The tag is tested first, so other objects don't set the flag.
  if (other->object().tag != "Player" || std::exchange(isTriggered_, true)) return;
  GameEventDispatcher::dispatcherEvent(this, CharacterGrowUpEvent(duration));
}

}  // namespace game
