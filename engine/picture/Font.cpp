/*
 * Draws letters with FreeType into texture pages when they are first asked for and keeps them by
 * code and size. Face owns the font, the letters and the pages; the Font functions that measure or
 * fetch letters go through its single instance, made at first use. Text is UTF-8, which nextLetter
 * and nextLine take off piece by piece. Without a font, letters have a width but no picture.
 */
#include "engine/picture/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace engine {
namespace {

constexpr int pageSize = 1024, largest = 128;

struct Page {  // letters stand in rows from the bottom up
  Ref<Texture> texture;
  int x = 0, y = 0, rowHeight = 0;

  // Finds room for a box at x, y, beginning a new row if it is too wide: at x = 950 a width of 100
  // doesn't fit into 1024. The caller moves x on afterwards; false means that the height has run
  // out.
  bool place(int width, int height) {
    if (x + width > pageSize) x = 0, y += rowHeight, rowHeight = 0;
    rowHeight = std::max(rowHeight, height);
    return y + height <= pageSize;
  }
};

class Face {
 public:
  static Face& get() {
    static Face face;
    return face;
  }
  const Font::Letter& letter(char32_t c, int size) {
    size = std::clamp(size, 4, largest);
    // The clamped size is at most 128 and so fits into the low eight bits. A failed letter is
    // stored too and isn't tried again.
    auto [i, isNew] = letters_.try_emplace(uint64_t(c) << 8 | uint64_t(size));
    if (isNew) make(i->second, c, size);
    return i->second;
  }
  float metric(FT_Pos FT_Size_Metrics::*which, int size) {
    size = std::clamp(size, 4, largest);
    // FreeType counts in 1/64 pixel here.
    return use(size) ? float(face_->size->metrics.*which) / 64 : float(size);
  }

 private:
  Face() {
    std::string file = Font::file();
    if (!file.empty() && !FT_Init_FreeType(&library_) && !FT_New_Face(library_, file.c_str(), 0, &face_)) return;
    face_ = nullptr;
    Log::error("there is no font: put one at Fonts/Main.ttf in the content");
  }
  bool use(int size) {
    if (face_ && size != size_) FT_Set_Pixel_Sizes(face_, 0, FT_UInt(size_ = size));
    return face_;
  }

  void make(Font::Letter& l, char32_t c, int size) {
    if (!use(size) || FT_Load_Char(face_, c, FT_LOAD_RENDER)) {
      l.advance = float(size) / 2;
      return;
    }
    auto& glyph = *face_->glyph;
    l.advance = float(glyph.advance.x) / 64;
    // The rim is a fourteenth of the size, at least one pixel: 2 for size 28.
    int edge = std::max(1, size / 14), w = int(glyph.bitmap.width), h = int(glyph.bitmap.rows);
    if (!w || !h) return;
    int fullWidth = w + 2 * edge, fullHeight = h + 2 * edge;
    // The extra pixel keeps neighbours from showing when the texture is filtered.
    if (pages_.empty() || !pages_.back().place(fullWidth + 1, fullHeight + 1)) {
      pages_.push_back(
          {Texture::create(pageSize, pageSize, std::vector<Colour8>(pageSize * pageSize, Colour8{0, 0, 0, 0}))});
      pages_.back().texture->hasMipMaps = false;
      pages_.back().texture->wrap = TextureWrap::Clamp;
      pages_.back().place(fullWidth + 1, fullHeight + 1);
    }
    Page& page = pages_.back();
    auto covers = [&](int x, int y) -> uint8_t {  // y up
      return x < 0 || y < 0 || x >= w || y >= h ? 0 : glyph.bitmap.buffer[(h - 1 - y) * glyph.bitmap.pitch + x];
    };
    for (int y = 0; y < fullHeight; ++y)
      for (int x = 0; x < fullWidth; ++x) {
        // The strongest coverage within the rim's reach, which gives a widened letter; at edge 1
        // that takes in all eight neighbours. Red holds the letter itself, green the widened one.
        uint8_t near = 0;
        for (int dy = -edge; dy <= edge; ++dy)
          for (int dx = -edge; dx <= edge; ++dx)
            if (dx * dx + dy * dy <= edge * edge + 1) near = std::max(near, covers(x - edge + dx, y - edge + dy));
        page.texture->pixels[size_t((page.y + y) * pageSize + page.x + x)] = {covers(x - edge, y - edge), near, 0, 255};
      }
    page.texture->changedRows(page.y, page.y + fullHeight);
    l.texture = page.texture;
    constexpr float whole = pageSize;
    l.uv = {float(page.x) / whole, float(page.y) / whole, float(fullWidth) / whole, float(fullHeight) / whole};
    // The lower left corner is counted from the pen on the baseline, y up: a top of 10, a height
    // of 12 and an edge of 1 give -3.
    l.box = {float(glyph.bitmap_left - edge), float(glyph.bitmap_top - h - edge), float(fullWidth), float(fullHeight)};
    page.x += fullWidth + 1;
  }

  FT_Library library_ = nullptr;
  FT_Face face_ = nullptr;
  int size_ = 0;
  std::unordered_map<uint64_t, Font::Letter> letters_;
  std::vector<Page> pages_;
};

}  // namespace

const Font::Letter& Font::letter(char32_t c, int size) { return Face::get().letter(c, size); }
float Font::ascent(int size) { return Face::get().metric(&FT_Size_Metrics::ascender, size); }
float Font::lineHeight(int size) { return Face::get().metric(&FT_Size_Metrics::height, size); }
float Font::width(std::string_view line, int size) {
  float sum = 0;
  while (!line.empty()) sum += letter(nextLetter(line), size).advance;
  return sum;
}

std::string Font::file() {
  for (std::string file :
       {Files::contentFolder + "/Fonts/Main.ttf", std::string("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc")})
    if (Files::exists(file)) return file;
  return {};
}

// The text must not be empty. The bytes e4 bd a0 give 4, then 0x13d, then 0x4f60. A broken
// sequence gives 0xfffd and takes off one byte, so a loop over the text still ends.
char32_t nextLetter(std::string_view& text) {
  auto first = uint8_t(text[0]);
  size_t length = first < 0x80 ? 1 : first >= 0xf0 ? 4 : first >= 0xe0 ? 3 : first >= 0xc2 ? 2 : 0;
  char32_t c = length == 1 ? first : first & (0x7fu >> length);
  for (size_t i = 1; i < length; ++i) {
    if (i >= text.size() || (uint8_t(text[i]) & 0xc0) != 0x80)
      length = 0;
    else
      c = c << 6 | (uint8_t(text[i]) & 0x3f);
  }
  text.remove_prefix(std::max<size_t>(length, 1));
  return length && c <= 0x10ffff ? c : 0xfffd;
}
std::string_view nextLine(std::string_view& text) {
  auto end = std::min(text.find('\n'), text.size());
  auto line = text.substr(0, end);
  // A newline at the very end leaves nothing, so a loop until the text is empty sees no extra
  // line.
  text.remove_prefix(std::min(end + 1, text.size()));
  return line;
}

}  // namespace engine
