#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace engine {
class Box;
}

namespace game {

class KVAlphaAnima : public KVAnimation {  // fades the target's picture or text, not what lies below it
 public:
  COMPONENT(KVAlphaAnima, KVAnimation, startAlpha, endAlpha, startSpeed, accelerate, revert, setAlpha)
  float startAlpha = 0, endAlpha = 0;
  float startSpeed = 0, accelerate = 0;  // a second
  bool revert = false;                   // there and back, without end

  void setAlpha(float alpha);
  void reset() override;

 protected:
  AnimaType getAnimaType() const override { return AnimaType::ALPHA; }
  void onAnimaStart() override;
  void onUpdate(float deltaTime) override;

 private:
  float speed = 0, mCurAlpha = 0, maxAlpha = 0, minAlpha = 0;
  Ref<Box> widget;
};

class KVFlickerAnima final : public KVAlphaAnima {  // fades in and out so many times; without `revert`
 public:
  COMPONENT(KVFlickerAnima, KVAlphaAnima, times, startAtIntro)
  int times = 3;
  bool startAtIntro = false;  // it begins with the intro and ends hidden; if not, it ends shown

 private:
  void onAnimationEnd() override;
  int curTimes = 0;
};

}  // namespace game
