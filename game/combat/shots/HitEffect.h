// A short effect, such as an explosion or a muzzle flash, that returns to its pool after a given time.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class HitEffect final : public Component {
 public:
  COMPONENT(HitEffect, Component, GiveBack)
  // Returns null if `effect` is null.
  static Ref<SceneObject> show(Ref<SceneObject> effect, Vec3 place, Quat turn, float seconds);
  void GiveBack();
};

}  // namespace game
