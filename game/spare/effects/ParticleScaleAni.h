#pragma once
#include "engine/core/Names.h"
#include "engine/picture/ParticleSystem.h"
#include "game/common/Common.h"

namespace game {

// Scales particles from one size to another and back, then hides its object.
class ParticleScaleAni final : public Component {
 public:
  COMPONENT(ParticleScaleAni, Component, parTrans, startSize, endSize, duration)
  void onEnable() override;
  void onFrame() override;
  Ref<SceneObject> parTrans;         // all particle systems on this object and below it are scaled
  float startSize = 1, endSize = 1;  // multiples of the particles' original size
  float duration = 0;                // seconds from one size to the other

 private:
  struct AuthoredValues {
    Ref<ParticleSystem> particles;
    Between size;
  };
  std::vector<AuthoredValues> originalSizes_;
  float timer_ = 0;
};

}  // namespace game
