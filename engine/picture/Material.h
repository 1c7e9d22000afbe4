#pragma once
#include "engine/picture/Texture.h"

namespace engine {

// How a surface looks. `shader` is one of the program's own ("Lit", "Unlit/Texture", "Unlit/Transparent",
// "Custom/Curve" …); values are named as the shader names them: "_Color", "_MainTex", "_Alpha".
class Material final : public Asset {
 public:
  COMPONENT(Material, Asset, shader, texture, colour, tiling, offset, renderQueue, numbers, vectors, colours)
  struct Number {
    RECORD(Number, name, value)
    std::string name;
    float value = 0;
  };
  struct Vector {
    RECORD(Vector, name, value)
    std::string name;
    Vec4 value;
  };
  struct NamedColour {
    RECORD(NamedColour, name, value)
    std::string name;
    Colour value;
  };

  static Ref<Material> load(std::string_view path);  // content/<path>.xml: <Material shader="…" texture="…" …/>
  static Ref<Material> create(std::string shader);
  Ref<Material> copy() const;  // its maker destroys it

  std::string shader = "Lit";
  Ref<Texture> texture;
  Colour colour;
  Vec2 tiling{1, 1}, offset;
  int renderQueue = -1;  // -1: the shader's; higher is drawn later, from 2500 on back to front
  std::vector<Number> numbers;
  std::vector<Vector> vectors;
  std::vector<NamedColour> colours;

  float getFloat(std::string_view) const;  // 0 if it is not set
  void setFloat(std::string_view, float);
  int getInt(std::string_view n) const { return int(getFloat(n)); }
  void setInt(std::string_view n, int v) { setFloat(n, float(v)); }
  Vec4 getVector(std::string_view) const;
  void setVector(std::string_view, Vec4);
  Colour getColour(std::string_view) const;  // "_Color" is `colour`; the shader's own if it is not set
  void setColour(std::string_view, Colour);

 private:
  friend class Drawing;
  mutable std::string knownShader_;  // the name that `found_` was looked up by
  mutable const struct Shader* found_ = nullptr;
};

}  // namespace engine
