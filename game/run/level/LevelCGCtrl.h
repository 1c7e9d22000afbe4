// A short cutscene during a run. The caller must pause the run first (see RunKeeper.h). The callback is called when the
// cutscene is over.
//
//   auto scene = copy(original)->get<LevelCGCtrl>();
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
    Ref<SceneObject> effect_p;  // template of the effect
    Ref<SceneObject> parent_t;  // where the effect appears
    float time = 0;             // when it appears, as a fraction of the animation
    bool isFollow = false;      // whether the effect moves with `parent_t`
  };
  std::vector<Ref<SceneObject>> objects;  // activated when the cutscene starts
  Ref<Animator> mainAnim;                 // by default, the cutscene ends once a state tagged "End" has played
  OnLevelCGEnd OnCGEnd;
  void onFrame() override;

  void Play(OnLevelCGEnd callBack);
  static void CreateParticle(const VRNParticleConfig& step);
  static Ref<SceneObject> CreateParticle(Vec3 position, Ref<SceneObject> effect);
  static constexpr double effectDuration = 5;  // seconds until an effect is removed

 protected:
  void end();  // disables the component and calls `OnCGEnd`
  // Shows the next effect in the list if it is due. Returns false if all effects have been shown.
  static bool CreateNextParticle(const std::vector<VRNParticleConfig>&, int& next, float normalizedTime);
};

}  // namespace game
