// Helpers for objects that bosses throw onto the road. These objects aren't pooled, so the boss must destroy them.
#pragma once
#include "game/common/Common.h"

namespace game {

// Returns the road piece after the one that the hero is on, or null if there is none. The floating boss attaches its
// thrown objects to this piece.
Ref<SceneObject> nextRoadPiece();
void destroyPassed(std::vector<Ref<SceneObject>>& thrown);  // destroys the objects that are far behind the hero
void destroyAll(std::vector<Ref<SceneObject>>& thrown);

}  // namespace game
