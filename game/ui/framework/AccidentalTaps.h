// Prevents accidental purchases: by double taps, by impatient taps, and by taps that were meant for what was there a
// moment ago.
//
// A press that costs something counts only if the player could know what it does. So the series of quick taps that it
// belongs to must have begun after the last change, for example after a new screen has opened.
//
// - If your code charges the player without PayTools, or asks them to confirm a purchase, call `reject` as soon as the
//   button is pressed. If it returns true, ignore the press. For real money, call `rejectPayment` instead.
// - If your code changes what a button does, call `noteChange`. When a screen opens or closes, or when the server
//   changes prices, UIManager calls it.
#pragma once
#include "engine/input/Input.h"
#include "game/common/Common.h"

namespace game {

class AccidentalTaps {
 public:
  // The player needs this many seconds to see the change.
  static void noteChange(double timeToNotice = Input::quickPause());

  // These functions return true if the current press is accidental. A tip then says that the player has tapped too fast.
  static bool reject();
  static bool rejectPayment();  // for real money; also rejects slightly slower series of taps
  // Checks only for a certain change, such as the last sale of the same item. The press is accidental if it comes less
  // than `timeToNotice` seconds later, or if the player hasn't stopped tapping for `pause` seconds since then.
  static bool rejectAfter(double change, double timeToNotice, double pause);
};

}  // namespace game
