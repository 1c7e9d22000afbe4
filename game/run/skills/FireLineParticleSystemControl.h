// A beam that consists of a line and flowing particles.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
}  // namespace engine

namespace game {

class FireLineParticleSystemControl final : public Component {
 public:
  COMPONENT(FireLineParticleSystemControl, Component, oriLength, ps, liuguang, highdi)
  void onFrame() override;

  // Sets the start (`s`) and end of the beam. The line is drawn in the coordinate system of `be`'s parent.
  void SetPS(Ref<SceneObject> be, Ref<SceneObject> s, Vec3 end);

  float oriLength = 9;  // distance that a particle covers in one second
  Ref<ParticleSystem> ps;
  Ref<SceneObject> liuguang;  // emits the particles
  Ref<LineRenderer> highdi;
  Ref<SceneObject> start, beTrans;
  Vec3 endPos;
};

}  // namespace game
