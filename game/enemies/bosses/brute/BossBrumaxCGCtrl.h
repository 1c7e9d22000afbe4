// Plays the cutscene after a BrumaxBoss's defeat: the hero lands, finishes off the boss, and cheers. Effects are
// triggered at certain points in the hero's and the boss's animations.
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
  Ref<Animator> vrnAnim;     // animates the hero
  Ref<Animator> brumaxAnim;  // animates the boss
  Ref<Animator> camAnim;     // animates the camera; may be null
  Ref<SceneObject> VRNLandingParticle, VRNLandingParticleTR, BrumaxSmokeParticle, BrumaxSmokeTR;
  std::vector<VRNParticleConfig> VRNParticleConfigs;  // effects of the finishing move
  Ref<SceneObject> BrumaxHurtParticle, BrumaxHurtParticleTR;
  // These times are fractions of an animation state's length.
  float landingTime = 0.5f;                             // in the hero's state "part1"
  float brumaxSmokeTime = 0.5f, brumaxHurtTime = 0.9f;  // in the boss's current state
  float winSoundTime = 0.9f;                            // has no effect, because there is no victory sound
  int step = 1, part2Step = 0;

 private:
  bool updateLanding();
  bool updateSmoke();
  bool updateFinishingMove();
  bool updateHurtEffect();
};

}  // namespace game
