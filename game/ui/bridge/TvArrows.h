#pragma once

namespace game {

// The arrow keys of a TV's remote control. They steer the hero and also make him attack. Outside the TV-box edition,
// both functions return false.
struct TvArrows {
  static bool areDown();      // whether any arrow key is held
  static bool werePressed();  // whether any arrow key was pressed in this frame
};

}  // namespace game
