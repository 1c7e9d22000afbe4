// What is made of flat quads anew for each camera: particles, lines, trails, text, pictures.
#pragma once
#include "engine/picture/Renderer.h"

namespace engine {

struct ShapeVertex {
  Vec3 position;  // in the world
  Vec2 uv;
  Colour8 colour;
};

struct Lens;

class Shapes {
 public:
  // Four corners in a row around the quad, seen from both sides. The place is good until the next call.
  // A texture here goes before the material's.
  ShapeVertex* quad(const Ref<Material>&, const Ref<Texture>& = nullptr);

 private:
  friend class Drawing;
  class Drawing* drawing_ = nullptr;
  float depth_ = 0;
};

class ShapeRenderer : public Renderer {
 public:
  COMPONENT(ShapeRenderer, Renderer)
  virtual void draw(Shapes&, const Lens&) = 0;
};

}  // namespace engine
