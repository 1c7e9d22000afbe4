#include "game/ui/framework/AccidentalTaps.h"

#include <algorithm>
#include <array>

#include "game/ui/framework/Replies.h"

namespace game {

// These times are values of `Input::now`.
static double readyAt = 0;      // presses count from this moment on
static double acceptedAt = -1;  // when a press was last accepted

void AccidentalTaps::noteChange() { readyAt = Input::now() + shortWait; }
bool AccidentalTaps::wasPressed() {
  bool isSelecting = std::ranges::any_of(std::array{Key::Left, Key::Right, Key::Up, Key::Down}, Input::wasPressed);
  return Input::wasTapped() && !isSelecting;
}
// Called every frame. Each press that comes too early starts the wait again, even if it misses the button.
static void restartWait() {
  if (AccidentalTaps::wasPressed() && Input::now() < readyAt) AccidentalTaps::noteChange();
}
[[maybe_unused]] static const bool isRegistered = (world.addStageCallback(World::End, restartWait), true);

bool AccidentalTaps::reject() {
  // If there was no press, the player has already confirmed the purchase, for example before an animation.
  if (Input::now() >= readyAt || !Input::wasTapped()) acceptedAt = Input::now();
  // When the player confirms a purchase, the dialog calls this function and closes. Then the purchase calls it again.
  if (acceptedAt == Input::now()) return false;
  noteChange();  // needed for the arrow keys, which `restartWait` ignores
  Replies::reportAccidentalTap();
  return true;
}

}  // namespace game
