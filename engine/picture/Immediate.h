// Draws shapes and text on top of the scene and the user interface, for example fades and debug displays. Call these
// functions from `onImmediateDraw` every frame. Positions are in screen pixels, with y counted from the top.
#pragma once
#include "engine/core/Math.h"
#include "engine/picture/Texture.h"

namespace engine {

class Immediate {
 public:
  static Vec2 screenSize();
  static void rectangle(Rect, Colour);
  static void image(Rect, Ref<Texture>, Colour tint = {});
  // Draws text, starting at the upper left corner of the rectangle. The size of the rectangle is ignored.
  static void text(Rect, std::string_view, Colour = {}, int size = 14);
  static bool button(Rect, std::string_view caption);  // returns true in the frame when it is clicked
};

}  // namespace engine
