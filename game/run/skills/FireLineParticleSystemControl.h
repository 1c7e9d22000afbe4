// A beam of flowing particles and a line, kept between a start and an end.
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

  void SetPS(Ref<SceneObject> be, Ref<SceneObject> s, Vec3 end);  // the line lies in the frame of be's parent

  float oriLength = 9;  // what a particle covers in a second
  Ref<ParticleSystem> ps;
  Ref<SceneObject> liuguang;  // the stream
  Ref<LineRenderer> highdi;
  Ref<SceneObject> start, beTrans;
  Vec3 endPos;
};

}  // namespace game
