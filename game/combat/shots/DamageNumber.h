// What a shot has taken: a number that floats up from there. Critical ones are larger and in other colours.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class DamageNumber final : public Component {
 public:
  COMPONENT(DamageNumber, Component, lifeTime, rise)
  static void show(int damage, Vec3 place, bool isCritical, Ref<SceneObject> parent = nullptr);
  float lifeTime = 0.6f, rise = 2;
  void onFrame() override;

 private:
  float age_ = 0;
};

}  // namespace game
