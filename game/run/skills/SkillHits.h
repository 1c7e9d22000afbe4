// Functions for skills that hit obstacles and monsters.
#pragma once
#include "game/common/Common.h"

namespace game {

class MonsterControl;
class ObstacleComponent;

// Returns the obstacle on the collider's object or its parents, or null.
Ref<ObstacleComponent> obstacleOf(const Collider&);
// Kills the monster, or damages it if it is a boss.
void hitMonsterWithSkill(Ref<MonsterControl>);
void hitMonsterWithSkill(const Collider&);

}  // namespace game
