// A stone that circles the floating boss and then falls onto the road.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

struct CircleSkillItem {
  RECORD(CircleSkillItem, ciecleSpeed, fallAnimator, pars, par2, fallTime, targetX, cirTr, isOut, warnPar, warnShowTime)
  float ciecleSpeed = 120;  // degrees a second
  Ref<Animator> fallAnimator;
  Ref<SceneObject> pars, par2;  // shown when it falls
  float fallTime = 2;           // seconds of circling
  float targetX = 0;            // where it lands, to the right of the skill's place
  Ref<SceneObject> cirTr;       // the stone
  bool isOut = false;           // it has fallen
  Ref<SceneObject> warnPar;     // shown until it lands
  float warnShowTime = 0;       // seconds of falling
};

}  // namespace game
