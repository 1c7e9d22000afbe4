// Windows with widgets for developers, made anew each frame from `onImmediateDraw`:
//
//   if (DebugScreen::begin("Run")) { DebugScreen::slider("speed", speed, 0, 80); … }
//   DebugScreen::end();
#pragma once
#include <string>

#include "engine/core/Math.h"

namespace engine {

class DebugScreen {
 public:
  // Its first place in pixels, y from the top. False: the window is folded up.
  static bool begin(const char* title, Rect place = {20, 20, 300, 400});
  static void end();  // after each begin
  static void text(std::string_view);
  static bool button(const char* caption);         // true in the frame it is clicked
  static bool toggle(const char* caption, bool&);  // true if it changed, as the next ones
  static bool slider(const char* caption, float&, float low, float high);
  static bool input(const char* caption, std::string&);
  static bool hasPointer();  // it is over a window: the game should leave it alone
};

}  // namespace engine
