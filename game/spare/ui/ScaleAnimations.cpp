/*
 * Scales elements in two ways. The KVScaleSteps classes multiply their speed by a factor in each
 * fixed step and ignore the elapsed time, while the other two add an acceleration per second. In
 * both, onAnimaStart sets the endpoints, and onUpdate reads the scale back from the target,
 * advances it and calls stop() on arrival. Other code that scales the target meanwhile therefore
 * affects the animation.
 */
#include "game/spare/ui/ScaleAnimations.h"

namespace game {

REGISTER(KVScaleSteps)
REGISTER(KVScaleAnima)
REGISTER(KVScaleBoundAnima)
REGISTER(KVPopUpAnimation)
REGISTER(KVStarAnima)

// ---- Speeds per fixed step -----------------------------------------------------------------------
void KVScaleSteps::setTarget(Vec3 from, Vec3 to) {
  oriScale = from, destScale = to;
  // The speed is a length along this direction. From (0,0,0) to (1,1,1), a speed of 0.2 changes
  // each axis by about 0.115.
  direct = (to - from).normalized();
}
void KVScaleSteps::begin(Vec3 from, Vec3 to) {
  setTarget(from, to);
  mCurScale = from;
  mCurSpeed = startSpeed;
  target->setLocalScale(from);
}
bool KVScaleSteps::advance() {
  // The speed grows before the move: 0.2 with `accelerate` 0.1 gives steps of 0.22 and 0.242.
  mCurSpeed *= 1 + accelerate;
  mCurScale = target->localScale() + direct * mCurSpeed;
  // The first test accepts a scale close to the target. The second catches a step that went past
  // it, by comparing the way covered with the whole way.
  bool hasArrived = (mCurScale - destScale).lengthSquared() <= limit ||
                    (destScale - oriScale).lengthSquared() <= (mCurScale - oriScale).lengthSquared();
  target->setLocalScale(hasArrived ? destScale : mCurScale);
  return hasArrived;
}

void KVScaleAnima::init(Vec3 start, Vec3 end, float speed, float growth) {
  startScale = mCurScale = start, endScale = end;
  startSpeed = mCurSpeed = speed, accelerate = growth;
  limit = tolerance();
}
void KVScaleAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  isIntro() ? begin(startScale, endScale) : begin(endScale, startScale);
}
void KVScaleAnima::onUpdate(float) {
  if (advance()) stop();
}

// ---- Bouncing ------------------------------------------------------------------------------------
void KVScaleBoundAnima::init(Vec3 start, Vec3 end, float speed, float growth) {
  startScale = mCurScale = start, endScale = end;
  startSpeed = mCurSpeed = speed, accelerate = growth;
}
void KVScaleBoundAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  power = 1;
  bounding = !isIntro() && boundInOutro;
  if (isIntro())
    begin(startScale, endScale);
  else
    begin(endScale, bounding ? endScale * (1 + BounceFactor) : startScale);
  // Both limits depend on the endpoints that begin() has just set, so they must be calculated
  // after it.
  limit = tolerance();
  limit2 = (destScale * (1 - BounceFactor)).lengthSquared() / float(std::max(1, boundLimitRate));
}
void KVScaleBoundAnima::onUpdate(float) {
  if (!advance()) return;
  // Bouncing goes on while the target just reached is farther from `endScale` than `limit2`. The
  // first arrival of an intro opens the bouncing, and an outro that has finished bouncing shrinks
  // to `startScale`.
  if (bounding && (destScale - endScale).lengthSquared() > limit2) return changeDest();
  if (!bounding && isIntro() && boundInIntro) {
    bounding = true;
    return changeDest();
  }
  bounding && !isIntro() ? shrink() : stop();
}
void KVScaleBoundAnima::changeDest() {
  // The swings weaken as `power` grows. With factor 0.2, rate 2, `power` 1 and `upper` true, the
  // targets are 1.1, 0.95, 1.05 and about 0.967 times `endScale`, unless the limit ends the
  // bouncing earlier.
  if (!upper) ++power;
  float away = BounceFactor / float(std::max(1, changeRate * power));
  begin(destScale, endScale * (upper ? 1 + away : 1 - away));
  limit = tolerance();
  upper = !upper;
}
void KVScaleBoundAnima::shrink() {  // doesn't reset the animation's speed
  bounding = false;
  setTarget(endScale, startScale);
  // advance() has put the element exactly on the bounce target. This returns it to the scale it
  // had really reached, so the motion continues without a jump.
  target->setLocalScale(mCurScale);
}
void KVScaleBoundAnima::onAnimationEnd() {
  power = 0;
  KVScaleSteps::onAnimationEnd();
}

// ---- Speeds per second ---------------------------------------------------------------------------
Vec3 KVPopUpAnimation::origin() const {
  return useTarget && mTarget ? mTarget->matrix().inverse().direction(mTarget->position()) : startPos;
}
void KVPopUpAnimation::onAnimaStart() {
  KVAnimation::onAnimaStart();
  // Otherwise the outro keeps the speed that the intro ended with.
  if (isIntro() || !outroSpeedAtEnd) mCurSpeed = speed;
  oriScale = startScale, destScale = endScale;
  oriPos = origin(), destPos = endPos;
  if (!isIntro()) std::swap(oriScale, destScale), std::swap(oriPos, destPos);
  distance = (destScale - oriScale).length();
  target->setLocalPosition(oriPos);
  target->setLocalScale(oriScale);
}
void KVPopUpAnimation::onUpdate(float deltaTime) {
  mCurSpeed += accelerata * deltaTime;
  Vec3 scale = target->localScale() + (destScale - oriScale).normalized() * mCurSpeed * deltaTime;
  float way = (scale - oriScale).length();
  bool hasArrived = way >= distance;
  target->setLocalScale(hasArrived ? destScale : scale);
  // The position follows the progress of the scale, so both arrive together. A zero `distance`
  // counts as arrived and is never divided by.
  target->setLocalPosition(hasArrived ? destPos : oriPos + (destPos - oriPos) * (way / distance));
  if (hasArrived) stop();
}

void KVStarAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  // An outro keeps the intro's values. After a finished intro with a positive speed, its first
  // step is already past `distance` and ends it at `endScale`.
  if (!isIntro()) return;
  mCurSpeed = startSpeed;
  oriScale = startScale, destScale = endScale;
  direct = (destScale - oriScale).normalized();
  distance = (destScale - oriScale).length();
  target->setLocalScale(oriScale);
}
void KVStarAnima::onUpdate(float deltaTime) {
  mCurSpeed += accelerate * deltaTime;
  Vec3 scale = target->localScale() + direct * mCurSpeed * deltaTime;
  bool hasArrived = distance <= (scale - oriScale).length();
  target->setLocalScale(hasArrived ? destScale : scale);
  if (hasArrived) stop();
}

}  // namespace game
