// The model of what can be won, in a panel.
#pragma once
#include "game/common/Common.h"

namespace game {

struct PrizePlaces {  // where each kind of prize stands
  Ref<SceneObject> role, weapon, pet, device;
};
// In place of what stood there. Gives the sprite of its quality; none, and a log line, for what has no model.
std::string showPrize(int itemId, const PrizePlaces&);

}  // namespace game
