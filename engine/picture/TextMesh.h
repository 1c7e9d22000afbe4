#pragma once
#include "engine/picture/ShapeRenderer.h"

namespace engine {

ENUM(TextAlign, Left, Centre, Right)

// Text in the world, read looking along the object's forward axis.
class TextMesh final : public ShapeRenderer {
 public:
  COMPONENT(TextMesh, ShapeRenderer, text, size, colour, align, outline)
  std::string text;  // '\n' breaks lines
  float size = 1;    // height of a line in the object's units
  Colour colour;
  TextAlign align = TextAlign::Centre;  // the object stands at the middle of its height
  Colour outline = Colour::clear;

  Bounds bounds() const override;
  void draw(Shapes&, const Lens&) override;

 private:
  Vec2 extent() const;
};

}  // namespace engine
