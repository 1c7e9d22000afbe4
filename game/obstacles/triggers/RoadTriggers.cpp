/*
 * Passes a trigger's `swipeDir` to the hero when he touches it, and provides the test for the hero
 * that `RoadSplineTrigger` uses too.
 */
#include "game/obstacles/triggers/RoadTriggers.h"

#include "engine/physics/Collider.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(RoadChangeTrigger)

bool isHero(const Collider& touching) {
  return touching.object().tag == "Player" && touching.object().name == "Player";
}

void RoadChangeTrigger::onTriggerEnter(Ref<Collider> other) {
  auto hero = PlayerControl::Instance();
  if (hero && isHero(*other)) hero->HandleSwipe(swipeDir);
}

}  // namespace game
