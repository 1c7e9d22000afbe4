/*
 * Calculates a throw in fixed steps. `playAni` after its delay, or `ResetAni` directly, sets the
 * velocity and counters. Each step then flies or bounces until the bounces are used up, the object
 * is too slow or it has left the screen. `rest` switches from moving to waiting, and
 * onBounceAniEnd follows when StayTime is over.
 */
#include "game/ui/framework/motion/SimpleThrowItem.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/picture/Picture.h"

namespace game {

REGISTER(SimpleThrowItem)

void SimpleThrowItem::onEnable() {
  if (IsAuto) playAni();
}
void SimpleThrowItem::playAni() {
  // Drops a throw that is still waiting for its delay, so repeated calls lead to one throw.
  stopRoutine("autoPlay");
  startRoutine(autoPlay());
}
Routine SimpleThrowItem::autoPlay() {
  co_await seconds(double(DelayTime));
  ResetAni(ThrowDic == ThrowDirection::左右随机 ? Random::range(0, 100) < 50 : ThrowDic == ThrowDirection::向左抛出);
}
void SimpleThrowItem::ResetAni(bool toLeft) {
  stayflag = false, bounceFlag = true;
  tempStayTime = StayTime;
  tempCount = BounceCount;
  object().setLocalRotation({});
  object().setLocalPosition(FromPos);
  float tilt = Angle + Random::range(-AngleOffset, AngleOffset);
  tempAngle = Quat::fromEuler(0, 0, toLeft ? tilt : -tilt);
  // With a tilt of 15 degrees and Power 10, a throw to the left starts at about (-2.6, 9.7).
  MoveSpeed = tempAngle * Vec3::up * Power;
  GritySpeed = {};
  dTime = 0;
  changeFlag = FromPos.y <= FloorPos.y;  // an object that starts on the floor has to leave it before it can bounce
}

void SimpleThrowItem::onFixedStep() {
  if (bounceFlag) bounce();
  if (!stayflag) return;
  tempStayTime -= Time::delta;
  if (tempStayTime > 0) return;
  stayflag = false;
  onBounceAniEnd();
}
void SimpleThrowItem::rest() { bounceFlag = false, stayflag = true; }
void SimpleThrowItem::bounce() {
  if (tempCount <= 0) return rest();
  object().localPosition().y <= FloorPos.y && !changeFlag ? hitFloor() : fly();
}
void SimpleThrowItem::hitFloor() {
  Vec3 place = object().localPosition();
  object().setLocalPosition({place.x, FloorPos.y, place.z});
  // GritySpeed.y is negative here. After 2 seconds at Gravity -10 it is -20, and Damping 0.6
  // leaves a speed of 20 * 0.4 = 8 in the direction of the throw.
  MoveSpeed = tempAngle * Vec3{0, -GritySpeed.y * (1 - Damping), 0};
  dTime = 0;
  changeFlag = true;
  --tempCount;
  float slowest = std::max(1.f, -Gravity * Time::delta);  // a bounce at this speed or slower ends the throw
  // With no bounces left, the next step calls `rest`.
  if (MoveSpeed.y <= slowest) tempCount = 0;
}
void SimpleThrowItem::fly() {
  dTime += Time::delta;
  GritySpeed.y = Gravity * dTime;
  SceneObject& o = object();
  o.setLocalPosition(o.localPosition() + o.localRotation() * (MoveSpeed + GritySpeed) * Time::delta);
  float y = o.localPosition().y;
  if (y > FloorPos.y) changeFlag = false;
  int height = int(Picture::size().y);
  if (!height || y > float(-height)) return;
  Log::info("超出屏幕范围(<=-" + std::to_string(height) + ")");
  rest();
}

}  // namespace game
