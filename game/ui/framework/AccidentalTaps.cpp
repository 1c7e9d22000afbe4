#include "game/ui/framework/AccidentalTaps.h"

#include <algorithm>

#include "game/ui/framework/Replies.h"

namespace game {

// These times are values of `Input::now`.
static double noticedAt = -1;   // when the player has noticed the last change
static double payableAt = -1;   // when the player has also had enough time to notice that something costs real money
static double acceptedAt = -1;  // when `reject` last accepted a press
static bool canPay = false;     // whether that press may also pay real money

static bool rejectIf(bool isAccidental) {
  if (isAccidental) Replies::reportAccidentalTap();
  return isAccidental;
}
void AccidentalTaps::noteChange(double timeToNotice) {
  payableAt = std::max(payableAt, Input::now() + timeToNotice);
  // If the player's own tap has caused the change, the time counts from the moment when the finger touched the screen.
  // So if the player taps at a steady pace, it doesn't matter how long each touch lasts. After a long touch, the player
  // still gets at least `shortest` seconds.
  constexpr double shortest = 0.25;
  double expectedAt = Input::tapStart() + timeToNotice, earliest = Input::now() + std::min(timeToNotice, shortest);
  noticedAt = std::max({noticedAt, expectedAt, earliest});
}
bool AccidentalTaps::reject() {
  // When the player confirms a purchase, the dialog asks first and then closes. The purchase asks again afterwards.
  if (acceptedAt == Input::now()) return false;
  if (rejectIf(Input::isTapStreakOlderThan(noticedAt))) return true;
  acceptedAt = Input::now();
  canPay = !Input::isTapStreakOlderThan(payableAt, 0.5);
  return false;
}
bool AccidentalTaps::rejectPayment() { return reject() || rejectIf(!canPay); }
bool AccidentalTaps::rejectAfter(double change, double timeToNotice, double pause) {
  double passed = Input::now() - change;
  // If no time has passed, the caller may have caused the change itself. But if there was a tap in the same frame, it was
  // meant for what was there before.
  return rejectIf((passed > 0 && passed < timeToNotice) || Input::isTapStreakOlderThan(change, pause));
}

}  // namespace game
