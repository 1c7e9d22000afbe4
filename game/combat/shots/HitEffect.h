// A burst, a muzzle flash: shown for a while, then back in its pool.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class HitEffect final : public Component {
 public:
  COMPONENT(HitEffect, Component, GiveBack)
  static Ref<SceneObject> show(Ref<SceneObject> effect, Vec3 place, Quat turn, float seconds);  // none of none
  void GiveBack();
};

}  // namespace game
