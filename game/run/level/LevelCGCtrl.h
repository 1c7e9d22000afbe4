// A short animated scene at a turning point of a run. Whoever starts it has made the run rest, and is told when it is
// over.
//
//   auto scene = copy(template)->get<LevelCGCtrl>();
//   scene->Play([this] { … });
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class LevelCGCtrl : public Component {
 public:
  COMPONENT(LevelCGCtrl, Component, objects, mainAnim)
  using OnLevelCGEnd = CallBack_Void;
  struct VRNParticleConfig {
    RECORD(VRNParticleConfig, effect_p, parent_t, time, isFollow)
    Ref<SceneObject> effect_p, parent_t;  // the effect's template, and where it appears
    float time = 0;                       // of the watched state, normalised
    bool isFollow = false;
  };
  std::vector<Ref<SceneObject>> objects;  // switched on when it plays
  Ref<Animator> mainAnim;                 // over when this has played through a state tagged "End"
  OnLevelCGEnd OnCGEnd;
  void onFrame() override;

  void Play(OnLevelCGEnd callBack);
  static void CreateParticle(const VRNParticleConfig& step);
  static Ref<SceneObject> CreateParticle(Vec3 position, Ref<SceneObject> effect);
  static constexpr double effectTime = 5;  // seconds that an effect of a show is left

 protected:
  void end();  // tells it, once
  // The effects of a list come in its order, at most one a frame. False once all have been shown.
  static bool CreateNextParticle(const std::vector<VRNParticleConfig>&, int& next, float normalizedTime);
};

}  // namespace game
