#pragma once
#include "game/common/Common.h"

namespace game {

class UIAnimatorControl;

Ref<UIAnimatorControl> addHero(Ref<SceneObject> place, int role);  // with his weapon; none, if he has no model

enum class Pose { Rests, IsHurt, ShowsHimself };
void putHeroOnStage(Ref<SceneObject> place, Pose);  // the chosen one; whoever stood there goes

}  // namespace game
