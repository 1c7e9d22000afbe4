#pragma once
#include "game/common/Common.h"

namespace game {

class UIAnimatorControl;

// Adds the model of a hero and his weapon to `place`. Returns null if the hero has no model.
Ref<UIAnimatorControl> addHero(Ref<SceneObject> place, int role);

enum class Pose { Idle, Hurt, Selected };
// Replaces everything in `place` with the player's current hero.
void putHeroOnStage(Ref<SceneObject> place, Pose);

}  // namespace game
