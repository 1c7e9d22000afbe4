#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace engine {
class Box;
}

namespace game {

// Fades the image or text of the target, but not its children.
class KVAlphaAnima : public KVAnimation {
 public:
  COMPONENT(KVAlphaAnima, KVAnimation, startAlpha, endAlpha, startSpeed, accelerate, revert, setAlpha)
  float startAlpha = 0, endAlpha = 0;
  float startSpeed = 0, accelerate = 0;  // change of alpha per second, and its acceleration
  bool revert = false;                   // whether to fade in and out endlessly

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

// Makes the element flicker by fading it in and out. `revert` must be false.
class KVFlickerAnima final : public KVAlphaAnima {
 public:
  COMPONENT(KVFlickerAnima, KVAlphaAnima, times, startAtIntro)
  int times = 3;  // number of flickers
  // If this is true, the element is faded out at the end. Otherwise, it is faded in.
  bool startAtIntro = false;

 private:
  void onAnimationEnd() override;
  int curTimes = 0;
};

}  // namespace game
