/*
 * Moves elements along a straight line between two local positions, optionally with scaling,
 * rotation or bouncing. Each start method picks the direction, swapping both ends for the outro,
 * and puts the element at its origin. Each update then advances the position and compares the
 * distance from the origin with the full distance to detect arrival. The scaling and rotating
 * classes build on `KVSlideAnima2` and take their progress from `rate()`, so its start method must
 * have set the positions first.
 */
#include "game/spare/ui/SlideAnimations.h"

#include "engine/core/Log.h"

namespace game {

REGISTER(KVSlideAnima)
REGISTER(KVSlideAnima2)
REGISTER(KVSlideScaleAnima)
REGISTER(KVSlideScaleRotAnima)
REGISTER(KVSlideBoundAnima)

static bool isPast(Vec3 place, Vec3 from, Vec3 to) {
  // Compares distances from the start, so a step that overshoots the end also counts. If both ends
  // are equal, this is true at once.
  return (place - from).lengthSquared() >= (to - from).lengthSquared();
}

// ---- Speeds per fixed step -----------------------------------------------------------------------
void KVSlideAnima::init(Vec3 start, Vec3 end, float speed, float growth) {
  startPos = start, endPos = end, startSpeed = mCurSpeed = speed, accelerate = growth;
}
void KVSlideAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  oriPos = startPos, destPos = endPos;
  if (!isIntro()) std::swap(oriPos, destPos);
  mCurSpeed = startSpeed;
  target->setLocalPosition(oriPos);
}
void KVSlideAnima::onUpdate(float) {
  // The speed grows before the move: with a start speed of 10 and a growth of 0.1, the first step
  // covers 11 and the second 12.1.
  mCurSpeed *= 1 + accelerate;
  Vec3 place = target->localPosition() + (destPos - oriPos).normalized() * mCurSpeed;
  bool hasArrived = isPast(place, oriPos, destPos);
  // A step that overshoots is replaced by the exact end position.
  target->setLocalPosition(hasArrived ? destPos : place);
  if (hasArrived) stop();
}

// ---- Speeds per second ---------------------------------------------------------------------------
void KVSlideAnima2::init(Vec3 start, Vec3 end, float speed, float acceleration) {
  startPos = mCurPos = start, endPos = end, startSpeed = speed, accelerate = acceleration;
}
void KVSlideAnima2::onAnimaStart() {
  KVAnimation::onAnimaStart();
  oriPos = startPos, destPos = endPos;
  if (!isIntro()) std::swap(oriPos, destPos);
  // Giving both ends the same height removes the vertical part of the direction computed below.
  if (horizon) oriPos.y = destPos.y = object().localPosition().y;
  mCurPos = oriPos;
  speed = (destPos - oriPos).normalized() * startSpeed;
  target->setLocalPosition(oriPos);
}
void KVSlideAnima2::onUpdate(float deltaTime) {
  try {
    move(deltaTime);
  } catch (const std::exception& e) {
    Log::warning((target ? target->name : "none") + "__onUpdate Error : " + e.what());
  }
}
void KVSlideAnima2::move(float deltaTime) {
  // With other curves the speed keeps the value set at the start.
  if (mCurve == CURVE::LINE) speed += (destPos - oriPos).normalized() * accelerate * deltaTime;
  mCurPos += speed * deltaTime;
  bool hasArrived = isPast(mCurPos, oriPos, destPos);
  target->setLocalPosition(hasArrived ? destPos : mCurPos);
  if (hasArrived) stop();
}
float KVSlideAnima2::rate() const {
  // Both lengths stay squared, so halfway along the path the result is 0.25. A path without length
  // counts as complete, which avoids a division by zero.
  float all = (destPos - oriPos).lengthSquared();
  return all > 0 ? (mCurPos - oriPos).lengthSquared() / all : 1;
}

void KVSlideScaleAnima::onAnimaStart() {
  KVSlideAnima2::onAnimaStart();
  oriScale = startScale, destScale = endScale;
  if (!isIntro()) std::swap(oriScale, destScale);
  target->setLocalScale(oriScale);
}
void KVSlideScaleAnima::onUpdate(float deltaTime) {
  // With a `revertProgress` of 0.25, the element is halfway to `destScale` at a rate of 0.125 and
  // reaches it at 0.25. The last branch starts from `destScale` at 0.75 and arrives at `oriScale`
  // at 1.
  float way = rate(), share = revertProgress;
  if (share <= 0)
    target->setLocalScale(lerp(oriScale, destScale, way));
  else if (way < share)
    target->setLocalScale(lerp(oriScale, destScale, way / share));
  else
    target->setLocalScale(lerp(destScale, oriScale, 1 - (1 - way) / share));
  // The move comes after the scaling, so the scale belongs to the position of the previous step.
  KVSlideAnima2::onUpdate(deltaTime);
}
// The last update scales for a position before the end, so the exact final scale is set here.
void KVSlideScaleAnima::onAnimationEnd() { target->setLocalScale(revertProgress > 0 ? oriScale : destScale); }

void KVSlideScaleRotAnima::onAnimaStart() {
  target->setLocalEulerAngles({});
  KVSlideScaleAnima::onAnimaStart();
}
void KVSlideScaleRotAnima::onUpdate(float deltaTime) {
  // Follows the squared progress: halfway along the path, a `rotaTotal` of 360 gives 90 degrees.
  target->setLocalEulerAngles(rotaDiect * lerp(0, rotaTotal, rate()));
  KVSlideScaleAnima::onUpdate(deltaTime);
}
void KVSlideScaleRotAnima::onAnimationEnd() {
  target->setLocalEulerAngles({});
  KVSlideScaleAnima::onAnimationEnd();
}

// ---- Bouncing ------------------------------------------------------------------------------------
void KVSlideBoundAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  oriPos = startPos, destPos = endPos;
  if (!isIntro()) std::swap(oriPos, destPos);
  direction = (destPos - oriPos).normalized();
  bool isStartingAtRest = !isIntro() && mCurve == CURVE::LINE;
  speed = isStartingAtRest ? Vec3() : direction * startSpeed;
  mCurPos = oriPos;
  target->setLocalPosition(oriPos);
}
bool KVSlideBoundAnima::hasArrived() const {
  // Distance alone would also accept a point equally far away on the other side of the origin, so
  // the direction is compared too.
  return isPast(mCurPos, oriPos, destPos) && (mCurPos - oriPos).normalized() == direction;
}
void KVSlideBoundAnima::onUpdate(float deltaTime) {
  constexpr float minBounceSpeedSquared = 2;  // the element bounces only if the square of its speed is above this
  if (mCurve == CURVE::LINE) speed += direction * accelerate * deltaTime;
  mCurPos += speed * deltaTime;
  if (!hasArrived()) {
    moved = true;
    return target->setLocalPosition(mCurPos);
  }
  target->setLocalPosition(destPos);
  bool bounces = isIntro() ? boundIntro : boundOutro;
  // An element that arrives again without having left since the last bounce stops. With a factor
  // of -0.2, an arrival at speed 10 bounces back at 2, and an arrival at speed 1 ends the
  // animation.
  if (!bounces || !moved || speed.lengthSquared() <= minBounceSpeedSquared) return stop();
  moved = false;
  // Drops the overshoot, so the bounce starts exactly at the destination.
  mCurPos = destPos;
  speed *= boundFactory;
}

}  // namespace game
