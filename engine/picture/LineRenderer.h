#pragma once
#include "engine/picture/ShapeRenderer.h"

namespace engine {

class LineRenderer final : public ShapeRenderer {  // a ribbon through points, turned to the camera
 public:
  COMPONENT(LineRenderer, ShapeRenderer, points, isInWorld, startWidth, endWidth, startColour, endColour, setPoint,
            setWidth)
  std::vector<Vec3> points;
  bool isInWorld = true;  // else they are in the object's own coordinates
  float startWidth = 1, endWidth = 1;
  Colour startColour, endColour;

  void setPoint(int index, Vec3);  // makes room for it
  void setWidth(float start, float end) { startWidth = start, endWidth = end; }

  Bounds bounds() const override;
  void draw(Shapes&, const Lens&) override;
};

}  // namespace engine
