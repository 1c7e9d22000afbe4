// Shows the 3D model of a reward in a panel.
#pragma once
#include "game/common/Common.h"

namespace game {

struct RewardModelParents {  // parents of the model, one for each kind of reward
  Ref<SceneObject> role, weapon, pet, device;
};
// Removes earlier models and adds the item's model to the parent for its kind. Returns the name of the sprite for the
// item's quality. If the item isn't a hero, weapon, pet or gadget, logs an error and returns an empty string.
std::string showReward(int itemId, const RewardModelParents&);

}  // namespace game
