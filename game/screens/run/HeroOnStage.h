#pragma once
#include "game/common/Common.h"

namespace game {

enum class Pose { Rests, IsHurt, ShowsHimself };
void putHeroOnStage(Ref<SceneObject> place, Pose);  // the chosen one, with his weapon; whoever stood there goes

}  // namespace game
