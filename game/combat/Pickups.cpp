#include "game/combat/Pickups.h"

namespace game {

REGISTER(PickupSpawn)
REGISTER(PropSpawn)

void PropSpawn::onEnable() { isTriggered = false; }

void PropSpawn::GetProp(Ref<CharacterControl>) {
  if (isTriggered) return;
  isTriggered = true;
  object().setActive(false);
}

}  // namespace game
