// Shows the 3D model of a reward in a panel.
#pragma once
#include "game/common/Common.h"

namespace game {

struct PrizePlaces {  // where each kind of reward is shown
  Ref<SceneObject> role, weapon, pet, device;
};
// Clears all places and shows the item's model in the place for its kind. Returns the name of the sprite for the item's
// quality. If the item isn't a hero, weapon, pet or device, logs an error and returns an empty string.
std::string showPrize(int itemId, const PrizePlaces&);

}  // namespace game
