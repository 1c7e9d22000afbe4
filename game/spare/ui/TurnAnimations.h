// Animations that rotate an element or move it in a circle. Angles are in degrees, speeds in degrees per second.
#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

class KVRotateAnima : public KVAnimation {
 public:
  COMPONENT(KVRotateAnima, KVAnimation, rotateAngle, direct, startSpeed, accelerate)
  float rotateAngle = 0;  // total angle
  Vec3 direct{0, 0, 1};   // multiplied by the current angle to get the local Euler angles
  float startSpeed = 0, accelerate = 0;

 protected:
  AnimaType getAnimaType() const override { return AnimaType::SCALE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  virtual void bound();  // limits the current angle to `rotateAngle`
  float mCurAngle = 0;

 private:
  float mCurSpeed = 0;
};

// Turns a card over. The callback is called when only the card's edge can be seen, so that the other side can be shown.
class CardAnima final : public KVRotateAnima {
 public:
  COMPONENT(CardAnima, KVRotateAnima)
  using OnHalfEvent = std::function<void(int times)>;  // `times` is 1 halfway through the turn and 2 at the end
  void SetHalfEvent(OnHalfEvent evt) { mHalfEvent = std::move(evt); }

 private:
  void onAnimaStart() override;
  void bound() override;
  void notify(int times);
  OnHalfEvent mHalfEvent;
  bool temp = false;  // whether the callback has been called for the first half
};

// Rotates to `endAngle` and then back towards `startAngle`. Calling `startOutro` has no effect.
class KVRotateRevertAnima final : public KVAnimation {
 public:
  COMPONENT(KVRotateRevertAnima, KVAnimation, startAngle, endAngle, loop, direct, startSpeed, accelerate)
  float startAngle = -20, endAngle = 20;
  bool loop = false;
  Vec3 direct{0, 0, 1};
  // `accelerate` slows the element down on the way back. If it is too high, the element changes direction before it
  // reaches `startAngle`.
  float startSpeed = 50, accelerate = 100;
  void startOutro() override {}

 private:
  AnimaType getAnimaType() const override { return AnimaType::SCALE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  float mCurSpeed = 0, mCurAngle = 0;
};

// Moves an element around a point, in a circle or a spiral.
class KVRoundAnima final : public KVAnimation {
 public:
  COMPONENT(KVRoundAnima, KVAnimation, origon, radio, rotateSpeed, angleCount, startAngle, minRadio, maxRadio,
            radioAccelerate, stopBaseOnRadio, xRate, yRate, tag1, tag2, accelerate, useTag, isClockwise)
  Vec2 origon;
  float radio = 1, rotateSpeed = 100;
  float angleCount = 360;  // total angle
  float startAngle = 0;
  float minRadio = 100, maxRadio = 300;
  float radioAccelerate = 100;   // change in radius per second; reversed in the outro
  bool stopBaseOnRadio = false;  // whether to stop when the smallest or largest radius is reached
  float xRate = 1, yRate = 1;    // factors that turn the circle into an ellipse
  Ref<SceneObject> tag1, tag2;   // opposite points on the circle; used if `useTag` is true
  float accelerate = 0;
  bool useTag = false, isClockwise = true;  // `isClockwise` applies to the intro; the outro goes the other way
  void reset() override;

 private:
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAwake() override;
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override { setPosition(deltaTime); }
  void begin(float angle);
  void setPosition(float deltaTime);
  float mCurAngle = 0, rotatedAngle = 0, mCurSpeed = 0, mCurRadio = 0;
};

// Shakes an element until the outro is started.
class KVShakeAnima final : public KVAnimation {
 public:
  COMPONENT(KVShakeAnima, KVAnimation, startSpeed, minAngle, maxAngle, direction, angleAfterOutro, timeBeteenTimes,
            timeBetween)
  float startSpeed = 10, minAngle = -20, maxAngle = 20;
  Vec3 direction{0, 1, 0};
  float angleAfterOutro = 0;
  int timeBeteenTimes = 0;  // 0 pauses at every change of direction, 1 at every second one, 2 at every third one
  float timeBetween = 0;    // length of each pause in seconds
  void startOutro() override;

 private:
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  void reverseAt(float bound);
  float mTimeBetween = 0, mCurSpeed = 0, mCurAngle = 0;
  int mTimeBetweenTimes = 0;
};

}  // namespace game
