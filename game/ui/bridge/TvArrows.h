#pragma once

namespace game {

// The arrow keys of a TV's remote control. They steer the hero and also attack what is in that direction. Except in the
// TV-box edition, both functions return false.
struct TvArrows {
  static bool areDown();      // whether any arrow key is held
  static bool werePressed();  // whether any arrow key was pressed in this frame
};

}  // namespace game
