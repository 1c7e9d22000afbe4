// Prevents accidental purchases: by double taps, by impatient taps, and by taps that were meant for what was there a
// moment ago.
//
// After each change, the player needs a moment to notice it. Until then, presses that cost something are refused, and
// every press starts the wait again, wherever it lands. So nobody buys anything by tapping quickly, except for upgrade
// steps (see `PayTools::Sell`).
//
// - If your code charges the player without PayTools, or asks them to confirm a purchase, call `reject` as soon as the
//   button is pressed. If it returns true, ignore the press.
// - If your code changes what a button does, call `noteChange`. UIManager calls it when a screen opens or when the
//   server changes prices.
#pragma once
#include "engine/input/Input.h"
#include "game/common/Common.h"

namespace game {

class AccidentalTaps {
 public:
  static constexpr double shortWait = 0.38;  // how many seconds the player needs to notice a change
  static void noteChange();
  // Call this instead if the player knows what comes next, for example because a screen has closed. They only have to
  // pause after their last press.
  static void noteExpectedChange();
  static int changes() { return changes_; }  // how often these two functions have been called
  // Returns true if the current press comes too early. A tip then says that the player has tapped too fast.
  static bool reject();
  // Returns whether anything was pressed in this frame, even if it wasn't a button. The arrow keys of a remote control
  // only select a button, so they don't count.
  static bool wasPressed();

 private:
  static inline int changes_ = 0;
};

// A longer wait for a single button. Other buttons can be used in the meantime.
class LongWait {
 public:
  void start() { end_ = Input::now() + 1.05; }
  // Call this for every press of the button. Each press that comes too early starts the wait again.
  bool isOver() {
    bool isTooEarly = Input::wasTapped() && Input::now() < end_;
    if (isTooEarly) start();
    return !isTooEarly;
  }

 private:
  double end_ = 0;  // see `Input::now`
};

}  // namespace game
