#pragma once
#include "engine/picture/ShapeRenderer.h"

namespace engine {

// Draws a ribbon along a series of points. The ribbon always faces the camera.
class LineRenderer final : public ShapeRenderer {
 public:
  COMPONENT(LineRenderer, ShapeRenderer, points, isInWorld, startWidth, endWidth, startColour, endColour, setPoint,
            setWidth)
  std::vector<Vec3> points;
  bool isInWorld = true;  // if false, `points` are in the object's local space
  float startWidth = 1, endWidth = 1;
  Colour startColour, endColour;

  void setPoint(int index, Vec3);  // adds points if there are too few
  void setWidth(float start, float end) { startWidth = start, endWidth = end; }

  Bounds bounds() const override;
  void draw(Shapes&, const Lens&) override;
};

}  // namespace engine
