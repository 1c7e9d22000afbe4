/*
 * Lays out text line by line and adds one textured quad per visible letter to Shapes. Letters are
 * measured in font pixels and scaled so that a line is `size` high. `extent` gives the size of the
 * whole text, from which `bounds` gets its reach and `draw` its top edge.
 */
#include "engine/picture/TextMesh.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/picture/Font.h"

namespace engine {

REGISTER(TextMesh)

static constexpr int pixels = 48;  // letters are made this large and shown at any size

static Ref<Material> plainText() {
  static Ref<Material> material;
  if (!material) material = Material::create("Text");
  return material;
}
// Widths are compared in font pixels and scaled once at the end, while each line adds `size` to
// the height. Three lines at size 2 are 6 high, so `draw` starts 3 above the object.
Vec2 TextMesh::extent() const {
  std::string_view rest = text;
  Vec2 whole;
  for (; !rest.empty(); whole.y += size) whole.x = std::max(whole.x, Font::width(nextLine(rest), pixels));
  return {whole.x * size / Font::lineHeight(pixels), whole.y};
}
// The reach is width plus height, which is never less than the distance to the farthest corner.
// For a left-aligned text 4 wide and 1 high it is 5, and that corner is about 4.03 away.
Bounds TextMesh::bounds() const {
  const Matrix& m = object().matrix();
  if (text.empty()) return {m.p, {}};
  Vec2 whole = extent();  // a ball: it may stand aslant, and to either side of the object
  float reach = std::max(m.x.length(), m.y.length()) * (whole.x + whole.y);
  return {m.p, {reach, reach, reach}};
}
void TextMesh::draw(Shapes& shapes, const Lens&) {
  const Matrix& m = object().matrix();
  float scale = size / Font::lineHeight(pixels);
  Ref<Material> look = material ? material : plainText();
  float top = extent().y / 2;
  auto write = [&](std::string_view line, float y, Colour ink, float channel) {
    float x = align == TextAlign::Left ? 0 : -Font::width(line, pixels) * (align == TextAlign::Centre ? 0.5f : 1);
    while (!line.empty()) {
      auto& l = Font::letter(nextLetter(line), pixels);
      if (l.texture) {
        ShapeVertex* q = shapes.quad(look, l.texture);
        for (int i = 0; i < 4; ++i) {
          // Corners run (0,0), (0,1), (1,1), (1,0), because a quad's corners must be in order
          // around it.
          Vec2 corner{i >= 2 ? 1.f : 0, i == 1 || i == 2 ? 1.f : 0};
          q[i] = {m.point({(x + l.box.x + corner.x * l.box.width) * scale,
                           y + (l.box.y + corner.y * l.box.height) * scale, 0}),
                  {l.uv.x + corner.x * l.uv.width + channel, l.uv.y + corner.y * l.uv.height},
                  Colour8(ink)};
        }
      }
      // Letters without a texture add no quad but still take up their width.
      x += l.advance;
    }
  };
  for (bool isOutline : {true, false}) {  // all outlines lie below all letters
    if (isOutline && outline.a <= 0) continue;
    std::string_view rest = text;
    for (float y = top - Font::ascent(pixels) * scale; !rest.empty(); y -= size)
      write(nextLine(rest), y, isOutline ? outline : colour, isOutline ? 2 : 0);
  }
}

}  // namespace engine
