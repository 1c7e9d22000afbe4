// Slows an object's own clock for a part of the clip that it plays.
#pragma once
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Clocks.h"
#include "game/common/Common.h"

namespace game {

class SlowWindow {
 public:
  void begin() { step_ = 0; }
  // `start` and `end` are shares of the clip. Time slows from one such span before `start` on, and is back at `end`.
  void update(SceneObject& owner, const ClipState& clip, float time, float start, float end, float speed) {
    float length = clip.length(), span = (end - start) * length;
    if (step_ == 0 && time > start * length - span) {
      step_ = 1;
      clock_ = owner.getInChildren<LocalClock>(true);
      speedBefore_ = clip.speed;
      if (clock_) clock_->moveScale(speed, span);
    } else if (step_ == 1 && time > end * length) {
      finish();
    }
  }
  void finish() {  // also when the clip is broken off
    if (step_ == 1 && clock_) clock_->moveScale(speedBefore_, 0);
    step_ = 2;
  }

 private:
  int step_ = 2;  // 0 before, 1 slowed, 2 over
  float speedBefore_ = 1;
  Ref<LocalClock> clock_;
};

}  // namespace game
