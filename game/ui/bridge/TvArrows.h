#pragma once

namespace game {

// The arrow keys of a TV's remote control. They steer the hero and also make him attack. Outside the TV-box edition,
// both functions return false.
struct TvArrows {
  static bool isAnyDown();      // whether any arrow key is held
  static bool wasAnyPressed();  // whether any arrow key was pressed in this frame
};

}  // namespace game
