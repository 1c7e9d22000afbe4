// Debug windows with widgets. Create them in `onImmediateDraw` every frame:
//
//   if (DebugScreen::begin("Run")) { DebugScreen::slider("speed", speed, 0, 80); … }
//   DebugScreen::end();
#pragma once
#include <string>

#include "engine/core/Math.h"

namespace engine {

class DebugScreen {
 public:
  // `place` is the initial position and size in pixels, with y counted from the top. Returns false if the window is
  // collapsed, so that its widgets can be skipped.
  static bool begin(const char* title, Rect place = {20, 20, 300, 400});
  static void end();  // call this after every `begin`, even if it returned false
  static void text(std::string_view);
  static bool button(const char* caption);  // returns true in the frame when it is clicked
  // These three return true if the value has changed.
  static bool toggle(const char* caption, bool&);
  static bool slider(const char* caption, float&, float low, float high);
  static bool input(const char* caption, std::string&);
  static bool isUsingPointer();  // whether a debug window is using the pointer; if so, the game should ignore it
  static bool isTyping();        // whether a text field of a debug window is being edited
};

}  // namespace engine
