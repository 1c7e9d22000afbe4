#pragma once
#include "engine/picture/ShapeRenderer.h"

namespace engine {

class TrailRenderer final : public ShapeRenderer {  // the ribbon that a moving object leaves behind
 public:
  COMPONENT(TrailRenderer, ShapeRenderer, time, startWidth, endWidth, startColour, endColour, leastDistance, clear)
  static constexpr int order = 10000;  // after all that moves it
  float time = 1;                      // seconds until it has gone
  float startWidth = 1, endWidth = 0;  // start: at the object
  Colour startColour, endColour{1, 1, 1, 0};
  float leastDistance = 0.1f;  // between two of its points

  void clear();  // after a jump
  Bounds bounds() const override;
  void draw(Shapes&, const Lens&) override;
  void onEnable() override;
  void onLateFrame() override;

 private:
  struct Point {
    Vec3 position;
    double at;
  };
  std::vector<Point> points_;  // the newest last
};

}  // namespace engine
