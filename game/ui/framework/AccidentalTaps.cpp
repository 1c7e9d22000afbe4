#include "game/ui/framework/AccidentalTaps.h"

#include <algorithm>
#include <array>

#include "game/ui/framework/Replies.h"

namespace game {

// These times are values of `Input::now`.
static double pressedAt = 0;    // when the last press began
static double readyAt = 0;      // presses count if they begin at this moment or later
static double acceptedAt = -1;  // when a press was last accepted

void AccidentalTaps::noteChange() {
  ++changes_;
  readyAt = Input::now() + shortWait;
  if (!Input::wasTapped()) return;
  // If a press has caused the change, the wait counts from its beginning. This way, it doesn't matter how long each
  // touch lasts when the player taps at a steady pace. After a long touch, the player still gets `shortest` seconds.
  constexpr double shortest = 0.25;
  readyAt = std::max(pressedAt + shortWait, Input::now() + shortest);
}
static void waitAfterPress() { readyAt = std::max(readyAt, pressedAt + AccidentalTaps::shortWait); }
void AccidentalTaps::noteExpectedChange() {
  ++changes_;
  waitAfterPress();
  // After a long touch, the finger may bounce.
  constexpr double shortest = 0.15;
  if (Input::wasTapped()) readyAt = std::max(readyAt, Input::now() + shortest);
}
static bool isSelecting() {
  return std::ranges::any_of(std::array{Key::Left, Key::Right, Key::Up, Key::Down}, Input::wasPressed);
}
bool AccidentalTaps::wasPressed() { return Input::wasTapped() && !isSelecting(); }
// Called every frame, after `Input` is updated and before the buttons react. Each press that comes too early starts the
// wait again, even if it misses the button.
static void notePress() {
  bool isKey = Input::wasTapped() && !Input::wasPointerReleased();  // otherwise, `wasTapped` means the end of a touch
  if (!isKey && !Input::wasPointerPressed()) return;
  pressedAt = Input::now();
  if (pressedAt < readyAt && !isSelecting()) waitAfterPress();
}
[[maybe_unused]] static const bool isRegistered = (world.addStageCallback(World::Begin, notePress, -60), true);

bool AccidentalTaps::reject() {
  // If there was no press, the player has already confirmed the purchase, for example before an animation.
  if (pressedAt >= readyAt || !Input::wasTapped()) acceptedAt = Input::now();
  // When the player confirms a purchase, the dialog calls this function and closes. Then the purchase calls it again.
  if (acceptedAt == Input::now()) return false;
  waitAfterPress();  // needed for the arrow keys, because `notePress` doesn't start the wait again for them
  Replies::reportAccidentalTap();
  return true;
}

}  // namespace game
