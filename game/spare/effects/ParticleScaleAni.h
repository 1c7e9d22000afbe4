#pragma once
#include "engine/core/Names.h"
#include "engine/picture/ParticleSystem.h"
#include "game/common/Common.h"

namespace game {

class ParticleScaleAni final : public Component {  // from one size to the other and back; then its object hides
 public:
  COMPONENT(ParticleScaleAni, Component, parTrans, startSize, endSize, duration)
  void onEnable() override;
  void onFrame() override;
  Ref<SceneObject> parTrans;         // its particles and those below it
  float startSize = 1, endSize = 1;  // factors
  float duration = 0;                // of each way

 private:
  struct Authored {
    Ref<ParticleSystem> particles;
    Between size;
  };
  std::vector<Authored> recorded_;
  float timer_ = 0;
};

}  // namespace game
