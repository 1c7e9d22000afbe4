// The base class of renderers that draw quads, such as particles, lines, trails and text. The quads are rebuilt every
// frame for each camera that draws them.
#pragma once
#include "engine/picture/Renderer.h"

namespace engine {

struct ShapeVertex {
  Vec3 position;
  Vec2 uv;
  Colour8 colour;
};

struct Lens;

class Shapes {
 public:
  // Adds a quad and returns its four corners, which the caller must fill in before the next call. They must be in world
  // space and in order around the quad. `texture` replaces the texture of the material unless it is null.
  ShapeVertex* quad(const Ref<Material>&, const Ref<Texture>& texture = nullptr);

 private:
  friend class Drawing;
  class Drawing* drawing_ = nullptr;
  float depth_ = 0;
};

class ShapeRenderer : public Renderer {
 public:
  COMPONENT(ShapeRenderer, Renderer)
  virtual void draw(Shapes&, const Lens&) = 0;  // adds this renderer's quads to `Shapes`; called for each camera
};

}  // namespace engine
