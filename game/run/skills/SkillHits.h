// What a skill does to whatever it reaches.
#pragma once
#include "game/common/Common.h"

namespace game {

class ObstacleComponent;

Ref<ObstacleComponent> obstacleOf(const Collider&);  // on it or on the nearest parent that has one
void hitMonsterBySkill(const Collider&);             // kills it; a boss is only wounded

}  // namespace game
