// Draws a ribbon along a path, as a strip of quads that face the camera.
#pragma once
#include "engine/picture/Lens.h"
#include "engine/picture/ShapeRenderer.h"

namespace engine {

class Ribbon {
 public:
  Ribbon(Shapes& shapes, const Lens& lens, Ref<Material> material)
      : shapes_(shapes), lens_(lens), material_(material) {}

  // Adds the next point of the path. `along` is used as the texture coordinate u. v is 0 on one side of the ribbon and
  // 1 on the other.
  void add(Vec3 point, float along, float width, Colour colour) {
    Vec3 sight = lens_.isOrthographic ? lens_.forward : (point - lens_.position).normalized();
    if (count_ == 0) {
      last_ = {point, {}, along, width, Colour8(colour)};
      count_ = 1;
      return;
    }
    if (point == last_.point) return;
    Vec3 side = cross(point - last_.point, sight).normalized();
    Knot next{point, side, along, width, Colour8(colour)};
    if (count_ == 1) last_.side = side;
    Vec3 a = last_.side * (last_.width / 2), b = side * (width / 2);
    ShapeVertex* q = shapes_.quad(material_);
    q[0] = {last_.point - a, {last_.along, 0}, last_.colour};
    q[1] = {last_.point + a, {last_.along, 1}, last_.colour};
    q[2] = {point + b, {along, 1}, next.colour};
    q[3] = {point - b, {along, 0}, next.colour};
    last_ = next;
    ++count_;
  }

 private:
  struct Knot {
    Vec3 point, side;
    float along = 0, width = 0;
    Colour8 colour;
  };
  Shapes& shapes_;
  const Lens& lens_;
  Ref<Material> material_;
  Knot last_;
  int count_ = 0;
};

}  // namespace engine
