// Letters as pictures, made when they are first asked for.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/picture/Texture.h"

namespace engine {

// The textures hold how much of a pixel a letter covers in red, and with an outline in green. The shader "Text"
// fills the letter with the vertex colour; with 2 added to u, the letter and its outline.
class Font {
 public:
  struct Letter {
    Ref<Texture> texture;  // none for a blank
    Rect uv, box;          // box: pixels from the pen's place on the base line, y up
    float advance = 0;
  };
  static const Letter& letter(char32_t, int size);  // size: of the square of a Chinese letter, in pixels
  static float ascent(int size);                    // from the base line to the top of a line
  static float lineHeight(int size);
  static float width(std::string_view line, int size);
  static std::string file();  // where the letters come from; empty if there is no font
};

char32_t nextLetter(std::string_view& text);        // takes it off a UTF-8 text; U+FFFD for a broken one
std::string_view nextLine(std::string_view& text);  // takes it off with its '\n'

}  // namespace engine
