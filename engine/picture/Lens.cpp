/*
 * Derives the clip space matrix and the six bounding planes from a camera's axes, clip distances
 * and half sizes.
 */
#include "engine/picture/Lens.h"

#include <cstring>

namespace engine {

void Lens::projection(float (&m)[16]) const {
  float depth = farClip - nearClip;
  // Maps the near plane to -1 and the far plane to 1. With clips 1 and 3 in perspective, scale is
  // 2 and shift -3: distance 3 gives (6 - 3) / 3 = 1. The clips must differ.
  float zScale = isOrthographic ? 2 / depth : (farClip + nearClip) / depth;
  float zShift = isOrthographic ? -(farClip + nearClip) / depth : -2 * farClip * nearClip / depth;
  const Vec3 x = right / halfWidth, y = up / halfHeight, z = forward * zScale, w = isOrthographic ? Vec3{} : forward;
  const Vec4 shift{-dot(x, position), -dot(y, position), zShift - dot(z, position),
                   isOrthographic ? 1 : -dot(w, position)};
  // x, y, z and w are the matrix's rows; GL expects columns.
  const Vec4 columns[4] = {{x.x, y.x, z.x, w.x}, {x.y, y.y, z.y, w.y}, {x.z, y.z, z.z, w.z}, shift};
  std::memcpy(m, columns, sizeof m);
}

void Lens::planes(Plane (&p)[6]) const {
  auto through = [](Vec3 normal, Vec3 point) { return Plane{normal, -dot(normal, point)}; };
  p[0] = through(forward, position + forward * nearClip);
  p[1] = through(-forward, position + forward * farClip);
  Vec3 sides[4] = {right, -right, up, -up};
  float half[4] = {halfWidth, halfWidth, halfHeight, halfHeight};
  // A perspective side passes through the camera: for half 1, its normal right + forward is
  // perpendicular to the edge direction forward - right.
  for (int i = 0; i < 4; ++i)
    p[i + 2] = isOrthographic ? through(sides[i], position - sides[i] * half[i])
                              : through((sides[i] + forward * half[i]).normalized(), position);
}

}  // namespace engine
