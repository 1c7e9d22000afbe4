// Drawing on the screen at once, from `onImmediateDraw`: fades, debug screens. Places are pixels of the screen, y
// from the top.
#pragma once
#include "engine/core/Math.h"
#include "engine/picture/Texture.h"

namespace engine {

class Immediate {
 public:
  static Vec2 screenSize();
  static void rectangle(Rect, Colour);
  static void image(Rect, Ref<Texture>, Colour tint = {});
  static void text(Rect, std::string_view, Colour = {}, int size = 14);
  static bool button(Rect, std::string_view caption);  // its letters fill it; true in the frame it is clicked
};

}  // namespace engine
