/*
 * Runs the cutscene as a chain of steps, checking one step per frame against the progress of the
 * hero's or the boss's animation. The order is 1, 2, 3, 5, 6, 7; there is no step 4. Each `update`
 * function returns true when its step is done. After the last step, the cutscene reports its end
 * and destroys its own object.
 */
#include "game/enemies/bosses/brute/BossBrumaxCGCtrl.h"

#include "engine/motion/Animator.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(BossBrumaxCGCtrl)

static void show(Ref<SceneObject> effect, Ref<SceneObject> place) {
  // A missing effect or place is skipped without holding up the steps.
  if (effect && place) LevelCGCtrl::CreateParticle(place->position(), effect);
}

void BossBrumaxCGCtrl::onEnable() {
  vrnAnim->setInt("RoleID", roleID);
  if (camAnim) camAnim->setInt("RoleID", roleID);
}

void BossBrumaxCGCtrl::onFrame() {
  switch (step) {
    case 1:
      if (updateLanding()) step = 2;
      return;
    case 2:
      if (updateSmoke()) step = 3;
      return;
    case 3:
      if (updateFinishingMove()) step = 5;
      return;
    case 5:
      if (updateHurtEffect()) step = 6;
      return;
    default:
      auto hero = vrnAnim->current();
      if (!hero.hasTag("End")) return;
      // Steps 6 and 7 can pass in the same frame: with the default of 0.9, a time of 1.05 meets
      // both conditions.
      if (step == 6 && hero.normalizedTime > winSoundTime) step = 7;
      if (step != 7 || hero.normalizedTime <= 1) return;
      end();
      destroy(refTo(&object()));
  }
}

bool BossBrumaxCGCtrl::updateLanding() {
  // Without an effect there is nothing to time, so the step doesn't wait for "part1".
  if (!VRNLandingParticle) return true;
  auto hero = vrnAnim->current();
  if (!hero.isNamed("part1") || hero.normalizedTime <= landingTime) return false;
  show(VRNLandingParticle, VRNLandingParticleTR);
  return true;
}
bool BossBrumaxCGCtrl::updateSmoke() {
  if (BrumaxSmokeParticle) {
    if (brumaxAnim->current().normalizedTime <= brumaxSmokeTime) return false;
    show(BrumaxSmokeParticle, BrumaxSmokeTR);
  }
  // Prepares the next step, which uses this as its position in the list of effects.
  part2Step = 0;
  return true;
}
bool BossBrumaxCGCtrl::updateFinishingMove() {
  auto hero = vrnAnim->current();
  // The tag is tested first, so no effect is created before the finishing move starts. The step is
  // done when `CreateNextParticle` returns false.
  return hero.hasTag("part2") && !CreateNextParticle(VRNParticleConfigs, part2Step, hero.normalizedTime);
}
bool BossBrumaxCGCtrl::updateHurtEffect() {
  if (brumaxAnim->current().normalizedTime <= brumaxHurtTime) return false;
  show(BrumaxHurtParticle, BrumaxHurtParticleTR);
  if (KVUIInterface::instance) KVUIInterface::instance->UpdateBossBlood(0, 0);
  return true;
}

}  // namespace game
