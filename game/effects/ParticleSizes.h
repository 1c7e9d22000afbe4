// Adapts the size of particles to the object that they are attached to.
#pragma once
#include "engine/core/Names.h"
#include "engine/picture/ParticleSystem.h"
#include "game/common/Common.h"

namespace game {

// Scales the particles of its object and the object's children to match the scale of `FollowScale`.
class ParticleFixScale final : public Component {
 public:
  COMPONENT(ParticleFixScale, Component, oriScaleValue, oriScale, FollowScale, lastScale, DontFixstartTime)
  void onCreate() override;
  void onFrame() override;
  float oriScaleValue = 0;  // world scale that the particles were made for; 0 leaves them unchanged
  Vec3 oriScale;
  // The object whose scale is used. By default, this is the topmost parent or, if that is a monster, the monster's
  // model.
  Ref<SceneObject> FollowScale;
  Vec3 lastScale;
  bool DontFixstartTime = false;  // whether the lifetimes stay unchanged

 private:
  struct AuthoredValues {
    Ref<ParticleSystem> particles;
    Between size, lifetime;
  };
  Ref<SceneObject> findScaleSource() const;
  std::vector<AuthoredValues> pSList;
};

}  // namespace game
