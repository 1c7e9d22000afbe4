// Sizes of particles that follow something, or swell and shrink.
#pragma once
#include "engine/core/Names.h"
#include "engine/picture/ParticleSystem.h"
#include "game/common/Common.h"

namespace game {

class ParticleFixScale final : public Component {  // as large as the monster that carries the effect
 public:
  COMPONENT(ParticleFixScale, Component, oriScaleValue, oriScale, FollowScale, lastScale, DontFixstartTime)
  void onCreate() override;
  void onFrame() override;
  float oriScaleValue = 0;  // the world scale that the particles were made for; 0: they stay as they are
  Vec3 oriScale;
  Ref<SceneObject> FollowScale;  // none: the monster's model, else the root
  Vec3 lastScale;
  bool DontFixstartTime = false;  // leaves the lifetimes alone

 private:
  struct Authored {
    Ref<ParticleSystem> particles;
    Between size, lifetime;
  };
  Ref<SceneObject> findCarrier() const;
  std::vector<Authored> pSList;
};

}  // namespace game
