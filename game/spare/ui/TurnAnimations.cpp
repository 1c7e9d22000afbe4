/*
 * Turns elements, swings them back and forth, moves them around a centre and shakes them. In each
 * class, the update adds the acceleration, if there is one, to a speed and the speed to an angle,
 * handles the limits, and then applies the angle to `target`. `CardAnima` changes only how the
 * limit is handled, by overriding `bound`, which `KVRotateAnima` calls between computing the angle
 * and showing it.
 */
#include "game/spare/ui/TurnAnimations.h"

namespace game {

REGISTER(KVRotateAnima)
REGISTER(CardAnima)
REGISTER(KVRotateRevertAnima)
REGISTER(KVRoundAnima)
REGISTER(KVShakeAnima)

// ---- One turn ------------------------------------------------------------------------------------
void KVRotateAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  // The outro takes the speed left by the previous run and reverses it, so a preceding intro
  // decides how fast it starts.
  mCurSpeed = isIntro() ? startSpeed : -mCurSpeed;
  mCurAngle = 0;
}
void KVRotateAnima::onUpdate(float deltaTime) {
  mCurSpeed += accelerate * deltaTime;
  mCurAngle += mCurSpeed * deltaTime;
  bound();
  target->setLocalEulerAngles(direct * mCurAngle);
  if (mCurAngle >= rotateAngle) stop();
}
void KVRotateAnima::bound() {
  // A turn in the negative direction also ends at the positive limit, which lets the check in
  // `onUpdate` stop it. With a limit of 180, an angle of -183 becomes 180, the same orientation as
  // -180.
  if (std::fabs(mCurAngle) > rotateAngle) mCurAngle = rotateAngle;
}

void CardAnima::onAnimaStart() {
  KVRotateAnima::onAnimaStart();
  // Allows the halfway call to happen again in this run.
  temp = false;
}
void CardAnima::notify(int times) {
  if (mHalfEvent) mHalfEvent(times);
}
void CardAnima::bound() {
  float turned = std::fabs(mCurAngle);
  if (turned > rotateAngle) {
    mCurAngle = rotateAngle;
    notify(2);
  }
  if (temp || turned < rotateAngle * 0.5f) return;
  // Shows the card exactly edge-on for one update: with a total of 180, an intro step from 80 to
  // 97 is set back to 90.
  mCurAngle = rotateAngle * 0.5f;
  notify(1);
  temp = true;
}

// ---- Back and forth ------------------------------------------------------------------------------
void KVRotateRevertAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  // The angle isn't reset, so a later run continues from where the last one ended.
  mCurSpeed = startSpeed;
}
void KVRotateRevertAnima::onUpdate(float deltaTime) {
  mCurSpeed += accelerate * deltaTime;
  mCurAngle += mCurSpeed * deltaTime;
  if (mCurAngle > endAngle) {
    mStatus = AnimaStatus::OUTRO;
    // The acceleration keeps its sign, so it works against the way back. A speed of 50 and an
    // acceleration of 100 allow about 12.5 degrees (50 * 50 / 200) before the motion turns round.
    mCurSpeed = -startSpeed, mCurAngle = endAngle;
  } else if (mCurAngle < startAngle && loop) {
    mStatus = AnimaStatus::INTRO;
    mCurSpeed = startSpeed, mCurAngle = startAngle;
  } else if (mCurAngle < startAngle) {
    stop();
  }
  target->setLocalEulerAngles(direct * mCurAngle);
}

// ---- Circles -------------------------------------------------------------------------------------
void KVRoundAnima::onAwake() {
  if (!useTag || (!tag1 && !tag2)) return;
  // If only one tag is set, it stands for both, which puts the centre on it and makes the radius
  // 0. Tags at (0, 0) and (200, 0) give the centre (100, 0) and a radius of 100.
  Vec3 a = (tag1 ? tag1 : tag2)->localPosition(), b = (tag2 ? tag2 : tag1)->localPosition();
  origon = Vec2{a.x + b.x, a.y + b.y} / 2;
  radio = Vec2{a.x - b.x, a.y - b.y}.length() / 2;
}
void KVRoundAnima::begin(float angle) {
  mCurAngle = angle, rotatedAngle = 0;
  mCurSpeed = rotateSpeed, mCurRadio = radio;
}
void KVRoundAnima::reset() {
  KVAnimation::reset();
  begin(startAngle);
}
void KVRoundAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  begin(isIntro() ? startAngle : 0);
  // A time of 0 places the element at its starting point without advancing it.
  setPosition(0);
}
void KVRoundAnima::setPosition(float deltaTime) {
  // The step that completes the angle still places the element, and the call after it stops the
  // animation.
  if (rotatedAngle >= angleCount) return stop();
  mCurSpeed += accelerate * deltaTime;
  mCurRadio += (isIntro() ? radioAccelerate : -radioAccelerate) * deltaTime;
  if (mCurRadio > maxRadio || mCurRadio < minRadio) {
    // This also applies to the first placement: a `radio` of 1 with a `minRadio` of 100 starts at
    // 100.
    mCurRadio = mCurRadio > maxRadio ? maxRadio : minRadio;
    if (stopBaseOnRadio) stop();
  }
  // A clockwise intro lowers the angle and its outro raises it; without `isClockwise` it is the
  // other way round.
  float by = mCurSpeed * deltaTime, way = isIntro() == isClockwise ? -1 : 1;
  rotatedAngle += by;
  mCurAngle += way * by;
  // Replaces an overshoot with the exact final angle. A clockwise intro from 90 over 360 degrees
  // ends at -270, and the outro ends at `startAngle`.
  if (rotatedAngle > angleCount) mCurAngle = startAngle + (isIntro() ? way * angleCount : 0);
  float angle = mCurAngle * radiansPerDegree;
  target->setLocalPosition({mCurRadio * std::cos(angle) * xRate + origon.x,
                            mCurRadio * std::sin(angle) * yRate + origon.y, target->localPosition().z});
}

// ---- Shaking -------------------------------------------------------------------------------------
void KVShakeAnima::onAnimaStart() {
  KVAnimation::onAnimaStart();
  mCurSpeed = startSpeed;
  // Starts from the element's present rotation: with the direction (0, 1, 0), the product is its y
  // angle.
  mCurAngle = dot(target->localEulerAngles(), direction);
}
void KVShakeAnima::reverseAt(float bound) {
  mCurSpeed = -mCurSpeed, mCurAngle = bound;
  // The counter starts at 0, so the first reversal pauses. With `timeBeteenTimes` at 1, the second
  // one only counts down and the third pauses again.
  if (mTimeBetweenTimes > 0) {
    --mTimeBetweenTimes;
  } else {
    mTimeBetween = timeBetween;
    mTimeBetweenTimes = timeBeteenTimes;
  }
}
void KVShakeAnima::onUpdate(float deltaTime) {
  if (mTimeBetween > 0) {
    mTimeBetween -= deltaTime;
    // The element rests unrotated during a pause, while `mCurAngle` keeps the limit from which the
    // shaking resumes.
    return target->setLocalRotation({});
  }
  mCurAngle += deltaTime * mCurSpeed;
  if (mCurAngle < minAngle || mCurAngle > maxAngle) reverseAt(mCurAngle < minAngle ? minAngle : maxAngle);
  target->setLocalRotation(Quat::around(direction, mCurAngle));
}
void KVShakeAnima::startOutro() {
  // There is no closing motion; the element takes its final angle at once.
  stop();
  if (target) target->setLocalRotation(Quat::around(direction, angleAfterOutro));
}

}  // namespace game
