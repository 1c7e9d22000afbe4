// Elements that turn, swing, circle and rock. Angles are in degrees, speeds in degrees a second.
#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

class KVRotateAnima : public KVAnimation {
 public:
  COMPONENT(KVRotateAnima, KVAnimation, rotateAngle, direct, startSpeed, accelerate)
  float rotateAngle = 0;  // the whole turn
  Vec3 direct{0, 0, 1};   // the local angles are this times the angle
  float startSpeed = 0, accelerate = 0;

 protected:
  AnimaType getAnimaType() const override { return AnimaType::SCALE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  virtual void bound();  // keeps the angle within the turn
  float mCurAngle = 0;

 private:
  float mCurSpeed = 0;
};

class CardAnima final : public KVRotateAnima {  // tells when a card stands on its edge, to show its other side
 public:
  COMPONENT(CardAnima, KVRotateAnima)
  using OnHalfEvent = std::function<void(int times)>;  // 1: half the turn, 2: all of it
  void SetHalfEvent(OnHalfEvent evt) { mHalfEvent = std::move(evt); }

 private:
  void onAnimaStart() override;
  void bound() override;
  void tell(int times);
  OnHalfEvent mHalfEvent;
  bool temp = false;  // the half was told
};

class KVRotateRevertAnima final : public KVAnimation {  // there and back; an outro leaves it alone
 public:
  COMPONENT(KVRotateRevertAnima, KVAnimation, startAngle, endAngle, loop, direct, startSpeed, accelerate)
  float startAngle = -20, endAngle = 20;
  bool loop = false;
  Vec3 direct{0, 0, 1};
  float startSpeed = 50, accelerate = 100;  // always towards greater angles
  void startOutro() override {}

 private:
  AnimaType getAnimaType() const override { return AnimaType::SCALE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  float mCurSpeed = 0, mCurAngle = 0;
};

class KVRoundAnima final : public KVAnimation {  // around a point, nearer or farther by and by
 public:
  COMPONENT(KVRoundAnima, KVAnimation, origon, radio, rotateSpeed, angleCount, startAngle, minRadio, maxRadio,
            radioAccelerate, stopBaseOnRadio, xRate, yRate, tag1, tag2, accelerate, useTag, isClockwise)
  Vec2 origon;
  float radio = 1, rotateSpeed = 100;
  float angleCount = 360;  // how far
  float startAngle = 0;
  float minRadio = 100, maxRadio = 300;
  float radioAccelerate = 100;   // of the radius, a second
  bool stopBaseOnRadio = false;  // at the least or greatest one
  float xRate = 1, yRate = 1;    // an ellipse
  Ref<SceneObject> tag1, tag2;   // with `useTag` the circle goes through both
  float accelerate = 0;
  bool useTag = false, isClockwise = true;  // in the outro it is the other way round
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

class KVShakeAnima final : public KVAnimation {  // rocks until its outro is asked for
 public:
  COMPONENT(KVShakeAnima, KVAnimation, startSpeed, minAngle, maxAngle, direction, angleAfterOutro, timeBeteenTimes,
            timeBetween)
  float startSpeed = 10, minAngle = -20, maxAngle = 20;
  Vec3 direction{0, 1, 0};
  float angleAfterOutro = 0;
  int timeBeteenTimes = 0;  // after so many turns back, and one more, it pauses
  float timeBetween = 0;    // seconds
  void startOutro() override;

 private:
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  void turnBack(float bound);
  float mTimeBetween = 0, mCurSpeed = 0, mCurAngle = 0;
  int mTimeBetweenTimes = 0;
};

}  // namespace game
