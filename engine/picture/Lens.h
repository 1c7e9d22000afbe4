// How a camera looks at the world: left-handed, so that nothing is mirrored but by the projection's w = z.
#pragma once
#include "engine/core/Math.h"

namespace engine {

struct Lens {
  Vec3 position, right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};
  float nearClip = 0.3f, farClip = 1000;
  float halfWidth = 1, halfHeight = 1;  // of what is seen: at distance 1, or at any if orthographic
  bool isOrthographic = false;

  Vec3 toView(Vec3 world) const {  // right, up and distance along the sight
    Vec3 v = world - position;
    return {dot(v, right), dot(v, up), dot(v, forward)};
  }
  void projection(float (&columns)[16]) const;  // world to clip space
  struct Plane {
    Vec3 normal;  // inwards
    float offset;
  };
  void planes(Plane (&six)[6]) const;
};

}  // namespace engine
