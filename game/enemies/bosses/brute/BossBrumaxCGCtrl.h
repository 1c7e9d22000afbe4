// The brute's defeat: the hero lands, finishes it off, and cheers. What is seen when is timed by both animations.
#pragma once
#include "game/run/level/LevelCGCtrl.h"

namespace game {

class BossBrumaxCGCtrl final : public LevelCGCtrl {
 public:
  COMPONENT(BossBrumaxCGCtrl, LevelCGCtrl, roleID, VRNLandingParticle, VRNLandingParticleTR, BrumaxSmokeParticle,
            BrumaxSmokeTR, VRNParticleConfigs, BrumaxHurtParticle, BrumaxHurtParticleTR, vrnAnim, brumaxAnim, camAnim,
            landingTime, brumaxSmokeTime, brumaxHurtTime, step, winSoundTime, part2Step)
  void onEnable() override;
  void onFrame() override;

  int roleID = 1;
  Ref<Animator> vrnAnim, brumaxAnim, camAnim;  // the hero's, the boss's, the camera's
  Ref<SceneObject> VRNLandingParticle, VRNLandingParticleTR, BrumaxSmokeParticle, BrumaxSmokeTR;
  std::vector<VRNParticleConfig> VRNParticleConfigs;  // of the finishing move
  Ref<SceneObject> BrumaxHurtParticle, BrumaxHurtParticleTR;
  float landingTime = 0.5f;                             // normalised, as the next ones: of the hero's state "part1"…
  float brumaxSmokeTime = 0.5f, brumaxHurtTime = 0.9f;  // …of the boss's present state…
  float winSoundTime = 0.9f;                            // …and of the hero's one with the tag "End"
  int step = 1, part2Step = 0;

 private:
  bool landing();
  bool smoke();
  bool finishingMove();
  bool hurt();
};

}  // namespace game
