// Functions for skills that hit obstacles and monsters.
#pragma once
#include "game/common/Common.h"

namespace game {

class ObstacleComponent;

// Returns the obstacle on the collider's object or its parents, or null.
Ref<ObstacleComponent> obstacleOf(const Collider&);
void hitMonsterWithSkill(const Collider&);  // kills monsters and damages some bosses

}  // namespace game
