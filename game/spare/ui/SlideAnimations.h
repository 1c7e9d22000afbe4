// Elements that slide into view. Places are local.
#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

class KVSlideAnima final : public KVAnimation {  // so far a fixed step
 public:
  COMPONENT(KVSlideAnima, KVAnimation, startPos, endPos, startSpeed, accelerate, init)
  Vec3 startPos, endPos;
  float startSpeed = 0, accelerate = 0;  // the latter: the share by which each step is longer than the one before
  void init(Vec3 startPos, Vec3 endPos, float startSpeed, float accelerate);

 private:
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnimaStart() override;
  void onUpdate(float) override;
  Vec3 oriPos, destPos;
  float mCurSpeed = 0;
};

class KVSlideAnima2 : public KVAnimation {
 public:
  COMPONENT(KVSlideAnima2, KVAnimation, startPos, endPos, startSpeed, accelerate, horizon, init)
  Vec3 startPos, endPos;
  float startSpeed = 0, accelerate = 0;  // a second; only the curve LINE accelerates, the others go evenly
  bool horizon = false;                  // keeps its height
  void init(Vec3 startPos, Vec3 endPos, float startSpeed, float accelerate);

 protected:
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  float rate() const;  // the square of the share of the way that lies behind it

 private:
  void move(float deltaTime);
  Vec3 mCurPos, oriPos, destPos, speed;
};

class KVSlideScaleAnima : public KVSlideAnima2 {  // and grows
 public:
  COMPONENT(KVSlideScaleAnima, KVSlideAnima2, startScale, endScale, revertProgress)
  Vec3 startScale{1, 1, 1}, endScale{1, 1, 1};
  float revertProgress = 0;  // above 0: it grows within that share of the way, and shrinks again within the last one

 protected:
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  void onAnimationEnd() override;

 private:
  Vec3 oriScale, destScale;
};

class KVSlideScaleRotAnima final : public KVSlideScaleAnima {  // and turns
 public:
  COMPONENT(KVSlideScaleRotAnima, KVSlideScaleAnima, rotaTotal, rotaDiect)
  float rotaTotal = 0;  // degrees
  Vec3 rotaDiect{0, 1, 0};

 private:
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  void onAnimationEnd() override;
};

class KVSlideBoundAnima final : public KVAnimation {  // bounces where it arrives
 public:
  COMPONENT(KVSlideBoundAnima, KVAnimation, startPos, endPos, startSpeed, accelerate, boundIntro, boundOutro,
            boundFactory)
  Vec3 startPos, endPos;
  float startSpeed = 0.2f, accelerate = 0.1f;  // a second; only the curve LINE accelerates, the others go evenly
  bool boundIntro = false, boundOutro = false;
  float boundFactory = -0.2f;  // what a bounce leaves of the speed; negative: back the way it came

 private:
  AnimaType getAnimaType() const override { return AnimaType::SLIDEBOUNCE; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;
  bool hasArrived() const;
  Vec3 direction, oriPos, destPos, speed, mCurPos;
  bool moved = true;  // since the last bounce
};

}  // namespace game
