/*
 * Records where the object has been and draws a ribbon through those points. Each late frame drops
 * expired points and may add the current position; `draw` then runs from the object back to the
 * oldest point, and `bounds` encloses the same points.
 */
#include "engine/picture/TrailRenderer.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/picture/Ribbon.h"

namespace engine {

REGISTER(TrailRenderer)

void TrailRenderer::clear() { points_.clear(); }
// Without clearing, the ribbon would stretch from where the object was disabled to where it is
// now.
void TrailRenderer::onEnable() {
  clear();
  Renderer::onEnable();
}
void TrailRenderer::onLateFrame() {
  // Points are in order of age, so all before the first one young enough have expired.
  auto old = std::find_if(points_.begin(), points_.end(), [&](auto& p) { return Time::now - p.at < double(time); });
  points_.erase(points_.begin(), old);
  Vec3 here = object().position();
  if (points_.empty() || distance(points_.back().position, here) >= leastDistance) points_.push_back({here, Time::now});
}
Bounds TrailRenderer::bounds() const {
  Vec3 here = object().position();
  Bounds b{here, {}};
  for (auto& p : points_) b.include(p.position);
  if (b.extents == Vec3::zero) return b;
  float half = std::max(startWidth, endWidth) / 2;
  b.extents += {half, half, half};
  return b;
}
void TrailRenderer::draw(Shapes& shapes, const Lens& lens) {
  Ribbon ribbon(shapes, lens, material);
  auto add = [&](Vec3 point, double at) {
    // With a time of 2, a point 0.5 seconds old gets 0.25, so widths 1 and 0 give 0.75.
    float t = time > 0 ? clamp01(float(Time::now - at) / time) : 1;
    ribbon.add(point, t, lerp(startWidth, endWidth, t), lerp(startColour, endColour, t));
  };
  // The newest point may lag behind by up to `leastDistance`, so the ribbon starts at the object
  // itself.
  add(object().position(), Time::now);
  for (size_t i = points_.size(); i--;) add(points_[i].position, points_[i].at);
}

}  // namespace engine
