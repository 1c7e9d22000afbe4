// The position, direction and projection of a camera.
//
// View space is left-handed: x points right, y up and z forward. Perspective projections therefore
// set w to z, not -z.
#pragma once
#include "engine/core/Math.h"

namespace engine {

struct Lens {
  Vec3 position, right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};
  float nearClip = 0.3f, farClip = 1000;
  // Half the size of the visible area at distance 1 (if orthographic, at any distance).
  float halfWidth = 1, halfHeight = 1;
  bool isOrthographic = false;

  Vec3 toView(Vec3 world) const {  // converts world space to view space
    Vec3 v = world - position;
    return {dot(v, right), dot(v, up), dot(v, forward)};
  }
  void projection(float (&columns)[16]) const;  // calculates the matrix from world space to clip space
  struct Plane {
    Vec3 normal;  // points into the visible volume
    float offset;
  };
  void planes(Plane (&six)[6]) const;  // calculates the planes that enclose the visible volume
};

}  // namespace engine
