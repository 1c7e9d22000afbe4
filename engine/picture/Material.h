#pragma once
#include "engine/picture/Texture.h"

namespace engine {

// The appearance of a surface: a shader and its parameters. `shader` is the name of one of the shaders in Shaders.cpp,
// such as "Lit" or "Unlit/Texture". Parameters have the names that the shader uses, such as "_Color" or "_Alpha".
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

  static Ref<Material> load(std::string_view path);  // reads content/<path>.xml: <Material shader="…" texture="…" …/>
  static Ref<Material> create(std::string shader);
  Ref<Material> copy() const;  // the caller must destroy the copy

  std::string shader = "Lit";
  Ref<Texture> texture;
  Colour colour;
  Vec2 tiling{1, 1}, offset;
  // Lower queues are drawn first. From 2500 on, objects are drawn from back to front. -1 uses the shader's queue.
  int renderQueue = -1;
  std::vector<Number> numbers;
  std::vector<Vector> vectors;
  std::vector<NamedColour> colours;

  float getFloat(std::string_view) const;  // returns 0 if the parameter isn't set
  void setFloat(std::string_view, float);
  int getInt(std::string_view n) const { return int(getFloat(n)); }
  void setInt(std::string_view n, int v) { setFloat(n, float(v)); }
  Vec4 getVector(std::string_view) const;
  void setVector(std::string_view, Vec4);
  // Returns the shader's default if the parameter isn't set. The parameter "_Color" is stored in `colour`.
  Colour getColour(std::string_view) const;
  void setColour(std::string_view, Colour);

 private:
  friend class Drawing;
  mutable std::string cachedShaderName_;                 // value of `shader` when `cachedShader_` was set
  mutable const struct Shader* cachedShader_ = nullptr;  // cached result of `Shader::find`
};

}  // namespace engine
