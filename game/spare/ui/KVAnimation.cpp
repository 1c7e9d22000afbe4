/*
 * Runs the life cycle that the concrete animations share. Starting a phase notifies the listeners,
 * sets the status and calls the subclass hook. The fixed step then waits for the start delay and
 * calls onUpdate until the subclass calls stop(). After that it waits for the end delay and calls
 * finish(), which may start the outro, hide the object or disable the component.
 */
#include "game/spare/ui/KVAnimation.h"

namespace game {

REGISTER(KVAnimation)

void KVAnimation::onCreate() {
  mType = getAnimaType();
  target = &object();
  mStartTime = timeToShow;
  onAwake();
}
void KVAnimation::onEnable() {
  if (!startOnEnable || !autoEnabled) return;
  reset();
  startIntro(false);
}
void KVAnimation::onDisable() {
  if (startOnDisable && autoEnabled) startOutro();
  // If the element was hidden during the animation, the animation starts again when the element is shown.
  if (startOnEnable && !object().isActive()) autoEnabled = true;
}

// ---- Phases --------------------------------------------------------------------------------------
void KVAnimation::armEndTimer() {
  mEndTime = timerToEnd;
  stopAtEnd = timerToEnd > 0;
}
void KVAnimation::reset() {
  armEndTimer();
  mStartTime = timeToShow;
}
void KVAnimation::ensureTarget() {
  if (!target) target = &object();
}
void KVAnimation::startIntro(bool force) {
  // Listeners run before the status changes, so they still see the previous state.
  callback.notify(this, true, false);
  armEndTimer();
  ensureTarget();
  if (!target->isSelfActive()) target->setActive(true);
  mStatus = AnimaStatus::INTRO;
  onAnimaStart();
  // onAnimaStart has already cleared `autoEnabled`, so an onEnable caused by this line doesn't
  // start the intro again.
  if (force || !isEnabled()) setEnabled(true);
}
void KVAnimation::startOutro() {
  callback.notify(this, false, false);
  ensureTarget();
  mStatus = AnimaStatus::OUTRO;
  onAnimaStart();
  if (!isEnabled()) setEnabled(true);
}
void KVAnimation::stop() {
  // The status changes before the hook, so onAnimationEnd can start the opposite phase. The
  // component then counts as running and isn't removed.
  if (isRunning()) mStatus = isIntro() ? AnimaStatus::SHOW : AnimaStatus::HIDE;
  onAnimationEnd();
  if (removeAnimaAfterFinished && !isRunning()) destroy(Ref<KVAnimation>(this));
}

// ---- Steps ---------------------------------------------------------------------------------------
static bool countDown(float& left) {  // returns true if there was time left
  if (left <= 0) return false;
  // Stops at exactly 0, which the callers test for. With 0.01 s left and a step of 0.02 s, this
  // call still returns true, and the next step reports the end of the delay once.
  left = std::max(0.f, left - Time::delta);
  return true;
}
void KVAnimation::onFixedStep() {
  if (countDown(mStartTime)) return;
  if (mStartTime == 0 && timeToShow > 0) {
    onTimeReach.notify(this, true);
    mStartTime = -1;
  }
  if (isRunning()) return onUpdate(Time::delta);
  if (countDown(mEndTime)) return;
  if (mEndTime == 0 && timerToEnd > 0) {
    onTimeReach.notify(this, false);
    mEndTime = -1;
  }
  finish();
}
void KVAnimation::finish() {  // called in every fixed step while no animation or delay is running
  bool isShown = mStatus == AnimaStatus::SHOW;
  callback.notify(this, isShown, true);
  if (isShown && stopAtEnd) return startOutro();
  if (isShown ? hideAfterIntro : hideAfterFinish) object().setActive(false);
  if (isShown && disableAfterIntro) setEnabled(false);
  if (isEnabled() && disableAfterOutro) setEnabled(false);
  // Set last, so that disabling the component above doesn't make onDisable start an outro.
  autoEnabled = true;
}

}  // namespace game
