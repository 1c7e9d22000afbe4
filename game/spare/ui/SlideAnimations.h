// Animations that slide an element into view. Positions are local.
#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

// Moves an element. The speed is given per fixed step.
class KVSlideAnima final : public KVAnimation {
 public:
  COMPONENT(KVSlideAnima, KVAnimation, startPos, endPos, startSpeed, accelerate, init)
  Vec3 startPos, endPos;
  float startSpeed = 0;  // distance per fixed step
  float accelerate = 0;  // growth of the speed per step; 0.1 means 10%
  void init(Vec3 startPos, Vec3 endPos, float startSpeed, float accelerate);

 private:
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnimaStart() override;
  void onUpdate(float) override;
  Vec3 oriPos, destPos;
  float mCurSpeed = 0;
};

// Moves an element. The speed is given per second.
class KVSlideAnima2 : public KVAnimation {
 public:
  COMPONENT(KVSlideAnima2, KVAnimation, startPos, endPos, startSpeed, accelerate, horizon, init)
  Vec3 startPos, endPos;
  float startSpeed = 0, accelerate = 0;  // per second; `accelerate` is used only if `mCurve` is LINE
  bool horizon = false;                  // whether to keep the current height
  void init(Vec3 startPos, Vec3 endPos, float startSpeed, float accelerate);

 protected:
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  float rate() const;  // square of the fraction of the distance covered so far

 private:
  void move(float deltaTime);
  Vec3 mCurPos, oriPos, destPos, speed;
};

// Scales the element while it slides.
class KVSlideScaleAnima : public KVSlideAnima2 {
 public:
  COMPONENT(KVSlideScaleAnima, KVSlideAnima2, startScale, endScale, revertProgress)
  Vec3 startScale{1, 1, 1}, endScale{1, 1, 1};
  // If this is above 0, the element changes to its end scale at the start of the slide, and back at the end. The first
  // change ends when `rate()` reaches this value. The second one starts when `rate()` reaches 1 minus this value.
  float revertProgress = 0;

 protected:
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  void onAnimationEnd() override;

 private:
  Vec3 oriScale, destScale;
};

// Scales and rotates the element while it slides.
class KVSlideScaleRotAnima final : public KVSlideScaleAnima {
 public:
  COMPONENT(KVSlideScaleRotAnima, KVSlideScaleAnima, rotaTotal, rotaDiect)
  float rotaTotal = 0;  // degrees
  Vec3 rotaDiect{0, 1, 0};

 private:
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  void onAnimationEnd() override;
};

// Moves an element into place and lets it bounce there.
class KVSlideBoundAnima final : public KVAnimation {
 public:
  COMPONENT(KVSlideBoundAnima, KVAnimation, startPos, endPos, startSpeed, accelerate, boundIntro, boundOutro,
            boundFactory)
  Vec3 startPos, endPos;
  // Speed and acceleration, per second. If `mCurve` is LINE, the outro starts from rest. Otherwise, `accelerate` isn't
  // used.
  float startSpeed = 0.2f, accelerate = 0.1f;
  bool boundIntro = false, boundOutro = false;
  float boundFactory = -0.2f;  // the speed is multiplied by this at each bounce; if negative, the direction reverses

 private:
  AnimaType getAnimaType() const override { return AnimaType::SLIDEBOUNCE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  bool hasArrived() const;
  Vec3 direction, oriPos, destPos, speed, mCurPos;
  bool moved = true;  // whether the element has moved since the last bounce
};

}  // namespace game
