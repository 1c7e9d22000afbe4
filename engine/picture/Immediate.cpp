/*
 * Turns rectangles, images and text into quads of the overlay that `drawing` collects. The drawing
 * functions meet in `add`, and they add nothing while the picture mode is None. A button is built
 * from a rectangle and a text, and compares the pointer with its own area on each call.
 */
#include "engine/picture/Immediate.h"

#include "engine/input/Input.h"
#include "engine/picture/Drawing.h"
#include "engine/picture/Font.h"

namespace engine {

static void add(const Ref<Texture>& texture, bool isText, Rect place, Rect uv, Colour colour) {
  ShapeVertex* q = drawing.addOverlayQuad(texture, isText);
  // The corners run top left, bottom left, bottom right, top right.
  for (int i = 0; i < 4; ++i) {
    Vec2 c{i >= 2 ? 1.f : 0, i == 1 || i == 2 ? 1.f : 0};  // y is measured from the top, v from the bottom
    q[i] = {{place.x + c.x * place.width, place.y + c.y * place.height, 0},
            {uv.x + c.x * uv.width, uv.y + (1 - c.y) * uv.height},
            Colour8(colour)};
  }
}

Vec2 Immediate::screenSize() { return Picture::size(); }
void Immediate::rectangle(Rect r, Colour c) { image(r, nullptr, c); }
void Immediate::image(Rect r, Ref<Texture> texture, Colour tint) {
  if (Picture::mode != Picture::Mode::None) add(texture, false, r, {0, 0, 1, 1}, tint);
}
void Immediate::text(Rect r, std::string_view text, Colour colour, int size) {
  if (Picture::mode == Picture::Mode::None) return;
  // `y` is the base line. Boxes count upwards from it, so with a base line at 100, a box from -2
  // with height 12 covers 90 to 102 on the screen.
  for (float y = r.y + Font::ascent(size); !text.empty(); y += Font::lineHeight(size)) {
    auto line = nextLine(text);
    for (float x = r.x; !line.empty();) {
      auto& l = Font::letter(nextCodePoint(line), size);
      if (l.texture)
        add(l.texture, true, {x + l.box.x, y - l.box.y - l.box.height, l.box.width, l.box.height}, l.uv, colour);
      x += l.advance;
    }
  }
}
bool Immediate::button(Rect r, std::string_view caption) {
  // Shared by all buttons and matched by rectangle, so a button that moves between press and
  // release isn't clicked.
  static Rect pressed;  // area of the button where the press started
  // The pointer's y counts from the bottom: 550 in a window 600 high becomes 50.
  Vec2 pointer{Input::pointer().x, screenSize().y - Input::pointer().y};
  bool isPointerOver = r.contains(pointer);
  if (Input::wasPointerPressed() && isPointerOver) pressed = r;
  bool isHeld = isPointerOver && pressed == r && Input::isPointerDown();
  rectangle(r, isHeld ? Colour{0.45f, 0.45f, 0.45f, 0.9f} : Colour{0.2f, 0.2f, 0.2f, 0.8f});
  if (Picture::mode != Picture::Mode::None) {
    int size = int(r.height * 0.64f);
    text({r.x + (r.width - Font::width(caption, size)) / 2, r.y + (r.height - Font::lineHeight(size)) / 2, r.width,
          r.height},
         caption, {}, size);
  }
  return isPointerOver && pressed == r && Input::wasPointerReleased();
}

}  // namespace engine
