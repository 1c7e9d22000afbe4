// Plays part of an animation clip in slow motion by slowing down the object's own clock.
#pragma once
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Clocks.h"
#include "game/common/Common.h"

namespace game {

class ClipSlowMotion {
 public:
  void begin() { step_ = 0; }
  // Slows the clip down to the time scale `speed` while `time` is between the fractions `start` and `end` of the clip's
  // length. The slowdown begins gradually before `start`. `time` isn't slowed down, so it gets ahead of the clip.
  void update(SceneObject& owner, const ClipState& clip, float time, float start, float end, float speed) {
    float length = clip.length(), span = (end - start) * length;
    if (step_ == 0 && time > start * length - span) {
      step_ = 1;
      clock_ = owner.getInChildren<LocalClock>(true);
      originalSpeed_ = clip.speed;
      if (clock_) clock_->changeScale(speed, span);
    } else if (step_ == 1 && time > end * length) {
      finish();
    }
  }
  void finish() {  // also call this when the clip is interrupted
    if (step_ == 1 && clock_) clock_->changeScale(originalSpeed_, 0);
    step_ = 2;
  }

 private:
  int step_ = 2;  // 0: before the slow part, 1: slowed down, 2: finished
  float originalSpeed_ = 1;
  Ref<LocalClock> clock_;
};

}  // namespace game
