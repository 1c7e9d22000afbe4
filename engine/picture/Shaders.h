// The looks a material can choose by name, and the one text behind them, for GL 3.3 core and ES 3.0.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

struct Shader {
  enum Blend { Opaque, Mixed, Added };
  enum Sides { Front, Back, Both };
  std::string_view name;
  int queue = 2000;
  Blend blend = Opaque;
  Sides sides = Front;
  std::string_view surface;  // vec4 surface(): the colour of a pixel
  struct Value {
    std::string_view name;
    Vec4 preset;            // what holds if the material doesn't set it
    bool isVector = false;  // or a colour; else one number, in x
  };
  std::vector<Value> values;      // what a material may set, beside its own fields
  std::string_view options = "";  // lines like "#define BENT"
  bool usesDepth = true;

  const Vec4* preset(std::string_view value) const;
  std::string vertexText(bool embedded) const;
  std::string fragmentText(bool embedded) const;

  static std::span<const Shader> all();
  static const Shader& find(std::string_view name);  // "Lit", logged once, if there is none
};

}  // namespace engine
