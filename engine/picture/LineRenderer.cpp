/*
 * Draws its points as one ribbon, with width and colour blended from start to end.
 */
#include "engine/picture/LineRenderer.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/picture/Ribbon.h"

namespace engine {

REGISTER(LineRenderer)

void LineRenderer::setPoint(int i, Vec3 p) {
  if (i < 0 || i > 65535) return Log::error("point " + std::to_string(i) + " of a line is out of range");
  // Points added before `i` get the default position.
  if (size_t(i) >= points.size()) points.resize(size_t(i) + 1);
  points[size_t(i)] = p;
}
Bounds LineRenderer::bounds() const {
  if (points.size() < 2) return {object().position(), {}};
  const Matrix m = isInWorld ? Matrix{} : object().matrix();
  // Starts at the first point, so that the world's origin isn't included by accident.
  Bounds b{m.point(points[0]), {}};
  for (Vec3 p : points) b.include(m.point(p));
  // The ribbon turns with the camera, so half the greater width is added in all directions.
  float half = std::max(startWidth, endWidth) / 2;
  b.extents += {half, half, half};
  return b;
}
void LineRenderer::draw(Shapes& shapes, const Lens& lens) {
  const Matrix m = isInWorld ? Matrix{} : object().matrix();
  Ribbon ribbon(shapes, lens, material);
  for (size_t i = 0; i < points.size(); ++i) {
    // Counts points, not length: five points give 0, 0.25, 0.5, 0.75, 1. The minimum of 1 avoids 0
    // / 0 for a single point.
    float t = float(i) / float(std::max<size_t>(points.size() - 1, 1));
    ribbon.add(m.point(points[i]), t, lerp(startWidth, endWidth, t), lerp(startColour, endColour, t));
  }
}

}  // namespace engine
