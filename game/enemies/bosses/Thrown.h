// What bosses throw onto the road. Nobody's pool takes it back, and a road piece would bring it along the next time.
#pragma once
#include "game/common/Common.h"

namespace game {

Ref<SceneObject> pieceAhead();  // the road piece after the hero's, to hold it; none at the road's end
void destroyPassed(std::vector<Ref<SceneObject>>& thrown);  // by the hero
void destroyAll(std::vector<Ref<SceneObject>>& thrown);

}  // namespace game
