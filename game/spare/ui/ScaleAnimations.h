// Elements that grow into view.
#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

// Along a straight way from scale to scale, a bit faster in each fixed step.
class KVScaleSteps : public KVAnimation {
 public:
  COMPONENT(KVScaleSteps, KVAnimation, startScale, endScale, startSpeed, accelerate, limitRate)
  Vec3 startScale, endScale;  // before the intro, and after it
  float startSpeed = 0;       // a step
  float accelerate = 0;       // the share by which each step is longer than the one before
  int limitRate = 1000;       // the greater, the nearer it must come

 protected:
  void begin(Vec3 from, Vec3 to);
  void aim(Vec3 from, Vec3 to);  // without a change of speed and tolerance
  bool advance();                // true once it has arrived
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

// Swings around its end scale, less each time.
class KVScaleBoundAnima final : public KVScaleSteps {
 public:
  COMPONENT(KVScaleBoundAnima, KVScaleSteps, BounceFactor, boundInIntro, boundInOutro, boundLimitRate, changeRate, init)
  KVScaleBoundAnima() { startSpeed = 0.2f, accelerate = 0.1f; }
  float BounceFactor = 0.2f;  // how far, as a share of the end scale
  bool boundInIntro = true;   // at its end
  bool boundInOutro = true;   // before it shrinks
  int boundLimitRate = 50;    // the greater, the longer it swings
  int changeRate = 2;         // the greater, the weaker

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

// Grows while it comes from somewhere.
class KVPopUpAnimation final : public KVAnimation {
 public:
  COMPONENT(KVPopUpAnimation, KVAnimation, startScale, endScale, startPos, endPos, mTarget, useTarget, speed,
            accelerata, outroSpeedAtEnd)
  Vec3 startScale, endScale{1, 1, 1}, startPos{0, -350, 0}, endPos;
  Ref<SceneObject> mTarget;  // with `useTarget` it comes from there
  bool useTarget = false;
  float speed = 2, accelerata = 10;  // of the scale, a second
  bool outroSpeedAtEnd = true;       // the outro goes on as fast as the intro ended

 private:
  AnimaType getAnimaType() const override { return AnimaType::SCALE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  Vec3 origin() const;
  float mCurSpeed = 0, distance = 0;
  Vec3 oriScale, destScale, oriPos, destPos;
};

// Grows; an outro leaves it as it is.
class KVStarAnima final : public KVAnimation {
 public:
  COMPONENT(KVStarAnima, KVAnimation, startScale, endScale, startSpeed, accelerate)
  Vec3 startScale{1, 1, 1}, endScale{1, 1, 1};
  float startSpeed = 0, accelerate = 0;  // a second

 private:
  AnimaType getAnimaType() const override { return AnimaType::SCALE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  float mCurSpeed = 0, distance = 0;
  Vec3 oriScale, destScale, direct;
};

}  // namespace game
