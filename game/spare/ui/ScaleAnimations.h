// Animations that scale an element into view.
#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

// Scales the element at a speed that grows with each fixed step.
class KVScaleSteps : public KVAnimation {
 public:
  COMPONENT(KVScaleSteps, KVAnimation, startScale, endScale, startSpeed, accelerate, limitRate)
  Vec3 startScale, endScale;  // scale at the start and end of the intro animation
  float startSpeed = 0;       // change of the scale per fixed step
  float accelerate = 0;       // growth of the speed per step; 0.1 means 10%
  // The higher this is, the closer KVScaleBoundAnima gets to its target scale before it jumps there.
  int limitRate = 1000;

 protected:
  void begin(Vec3 from, Vec3 to);
  void setTarget(Vec3 from, Vec3 to);  // sets a new target, but keeps the speed and the tolerance
  bool advance();                      // advances by one step; returns true if the target has been reached
  float tolerance() const { return (destScale - oriScale).lengthSquared() / float(std::max(1, limitRate)); }
  void onAnimationEnd() override { target->setLocalScale(destScale); }
  Vec3 mCurScale, oriScale, destScale, direct;
  float mCurSpeed = 0, limit = 0;
};

class KVScaleAnima final : public KVScaleSteps {
 public:
  COMPONENT(KVScaleAnima, KVScaleSteps, init)
  void init(Vec3 startScale, Vec3 endScale, float startSpeed, float accelerate);

 private:
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnimaStart() override;
  void onUpdate(float) override;
};

// Scales an element and lets it bounce around the end scale. The bounces get weaker.
class KVScaleBoundAnima final : public KVScaleSteps {
 public:
  COMPONENT(KVScaleBoundAnima, KVScaleSteps, BounceFactor, boundInIntro, boundInOutro, boundLimitRate, changeRate, init)
  KVScaleBoundAnima() { startSpeed = 0.2f, accelerate = 0.1f; }
  float BounceFactor = 0.2f;  // strength of the bouncing, as a fraction of the end scale
  bool boundInIntro = true;   // bounces at the end of the intro
  bool boundInOutro = true;   // bounces at the start of the outro
  int boundLimitRate = 50;    // the higher it is, the longer the element bounces
  int changeRate = 2;         // the higher it is, the weaker the bounces

  void init(Vec3 startScale, Vec3 endScale, float startSpeed, float accelerate);

 private:
  AnimaType getAnimaType() const override { return AnimaType::SCALEBOUND; }
  void onAnimaStart() override;
  void onUpdate(float) override;
  void onAnimationEnd() override;
  void changeDest();
  void shrink();
  int power = 0;
  float limit2 = 0;
  bool upper = true, bounding = false;
};

// Scales an element up as it moves into place.
class KVPopUpAnimation final : public KVAnimation {
 public:
  COMPONENT(KVPopUpAnimation, KVAnimation, startScale, endScale, startPos, endPos, mTarget, useTarget, speed,
            accelerata, outroSpeedAtEnd)
  Vec3 startScale, endScale{1, 1, 1}, startPos{0, -350, 0}, endPos;
  // If `useTarget` is true, the start position is calculated from the position of `mTarget`, and `startPos` isn't used.
  Ref<SceneObject> mTarget;
  bool useTarget = false;
  float speed = 2, accelerata = 10;  // change of the scale per second, and its acceleration
  bool outroSpeedAtEnd = true;       // whether the outro starts with the final speed of the intro

 private:
  AnimaType getAnimaType() const override { return AnimaType::SCALE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  Vec3 origin() const;
  float mCurSpeed = 0, distance = 0;
  Vec3 oriScale, destScale, oriPos, destPos;
};

// Scales an element up. Only the intro is animated.
class KVStarAnima final : public KVAnimation {
 public:
  COMPONENT(KVStarAnima, KVAnimation, startScale, endScale, startSpeed, accelerate)
  Vec3 startScale{1, 1, 1}, endScale{1, 1, 1};
  float startSpeed = 0, accelerate = 0;  // change of the scale per second, and its acceleration

 private:
  AnimaType getAnimaType() const override { return AnimaType::SCALE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  float mCurSpeed = 0, distance = 0;
  Vec3 oriScale, destScale, direct;
};

}  // namespace game
