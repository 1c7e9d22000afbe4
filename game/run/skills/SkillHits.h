// Functions for skills that hit obstacles and monsters.
#pragma once
#include "game/common/Common.h"

namespace game {

class ObstacleComponent;

Ref<ObstacleComponent> obstacleOf(const Collider&);  // searches the collider's object and its parents; may return null
void hitMonsterBySkill(const Collider&);             // kills the monster, but only injures a boss

}  // namespace game
