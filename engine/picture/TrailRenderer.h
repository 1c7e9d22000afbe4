#pragma once
#include "engine/picture/ShapeRenderer.h"

namespace engine {

class TrailRenderer final : public ShapeRenderer {  // draws a ribbon along the path of a moving object
 public:
  COMPONENT(TrailRenderer, ShapeRenderer, time, startWidth, endWidth, startColour, endColour, leastDistance, clear)
  static constexpr int order = 10000;         // runs after all components that move the object
  float time = 1;                             // seconds until a point of the trail disappears
  float startWidth = 1, endWidth = 0;         // at the object and where the trail disappears
  Colour startColour, endColour{1, 1, 1, 0};  // at the object and where the trail disappears
  float leastDistance = 0.1f;                 // minimum distance between successive points of the trail

  void clear();  // removes the trail; call this if the object has jumped to another position
  Bounds bounds() const override;
  void draw(Shapes&, const Lens&) override;
  void onEnable() override;
  void onLateFrame() override;

 private:
  struct Point {
    Vec3 position;
    double at;
  };
  std::vector<Point> points_;  // oldest first
};

}  // namespace engine
