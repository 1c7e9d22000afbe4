/*
 * Moves `caiHongObj` through a cycle of three states. `tickTimer` ends the hidden and the visible
 * state after a random delay that is drawn anew for each, while the last state ends when the
 * disappearing animation is nearly over and `wait` starts the cycle again.
 */
#include "game/effects/CaiHongController.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"

namespace game {

REGISTER(CaiHongController)

void CaiHongController::onEnable() {
  if (!caiHongObj) return;
  caiHongAnim = caiHongObj->get<Animator>();
  wait();
}
void CaiHongController::wait() {
  caiHongObj->setActive(false);
  state = CaiHongState::等待出现;
  Timer = 0;
  delayTime = Random::range(randomTime.x, randomTime.y);
}
bool CaiHongController::tickTimer() {
  Timer += Time::delta;
  if (Timer < delayTime) return false;
  Timer = 0;
  return true;
}

void CaiHongController::onFrame() {
  if (!caiHongObj) return;
  if (state == CaiHongState::等待出现 && tickTimer()) {
    state = CaiHongState::出现;
    caiHongObj->setActive(true);
    delayTime = Random::range(randomTime.x, randomTime.y);
    if (caiHongAnim) caiHongAnim->setTrigger("AppearTrigger");
  } else if (state == CaiHongState::出现 && tickTimer()) {
    state = CaiHongState::消失中;
    if (caiHongAnim) caiHongAnim->setTrigger("DisappearTrigger");
  } else if (state == CaiHongState::消失中) {
    auto playing = caiHongAnim ? caiHongAnim->current() : Animator::Playing{};
    // Checks the name first, because the previous animation can still be current just after the
    // trigger is set. Without an animator, the object is hidden at once.
    if (!caiHongAnim || (playing.isNamed("caihongDisappear") && playing.normalizedTime > 0.95f)) wait();
  }
}

}  // namespace game
