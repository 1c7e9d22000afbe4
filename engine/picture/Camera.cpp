#include "engine/picture/Camera.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/picture/Drawing.h"
#include "engine/picture/Picture.h"

namespace engine {

REGISTER(Camera)

Ref<Camera> Camera::main() {
  for (auto& c : drawing.cameras)
    if (c && c->object().tag == "MainCamera") return c;
  return nullptr;
}
void Camera::onEnable() { drawing.cameras.push_back(this); }
void Camera::onDisable() { std::erase(drawing.cameras, Ref<Camera>(this)); }

Rect Camera::pixelRect() const {
  Vec2 whole = target ? Vec2{float(target->width), float(target->height)} : Picture::size();
  float left = clamp01(viewport.x), low = clamp01(viewport.y);
  float right = clamp(viewport.x + viewport.width, left, 1), high = clamp(viewport.y + viewport.height, low, 1);
  return {left * whole.x, low * whole.y, (right - left) * whole.x, (high - low) * whole.y};
}
float Camera::aspect() const {
  Rect r = pixelRect();
  return r.width > 0 && r.height > 0 ? r.width / r.height : 1;
}
Lens Camera::lens() const {
  Lens l;
  l.position = object().position();
  Quat turn = object().rotation();
  l.right = turn * Vec3::right, l.up = turn * Vec3::up, l.forward = turn * Vec3::forward;
  l.isOrthographic = isOrthographic;
  l.nearClip = isOrthographic ? nearClip : std::max(nearClip, 0.001f);
  l.farClip = std::max(farClip, l.nearClip + 0.001f);
  l.halfHeight = isOrthographic ? std::max(orthographicSize, 1e-4f)
                                : std::tan(clamp(fieldOfView, 0.1f, 179) / 2 * radiansPerDegree);
  l.halfWidth = l.halfHeight * aspect();
  return l;
}

Vec3 Camera::worldToViewport(Vec3 point) const {
  Lens l = lens();
  Vec3 v = l.toView(point);
  float z = isOrthographic ? 1 : std::fabs(v.z) < 1e-6f ? 1e-6f : v.z;
  return {v.x / z / l.halfWidth / 2 + 0.5f, v.y / z / l.halfHeight / 2 + 0.5f, v.z};
}
Vec3 Camera::viewportToWorld(Vec3 p) const {
  Lens l = lens();
  float z = isOrthographic ? 1 : p.z;
  return l.position + l.right * ((p.x - 0.5f) * 2 * l.halfWidth * z) + l.up * ((p.y - 0.5f) * 2 * l.halfHeight * z) +
         l.forward * p.z;
}
Vec3 Camera::worldToScreen(Vec3 point) const {
  Rect r = pixelRect();
  Vec3 v = worldToViewport(point);
  return {r.x + v.x * r.width, r.y + v.y * r.height, v.z};
}
static Vec3 screenToViewport(Rect r, Vec3 p) {
  return {(p.x - r.x) / std::max(r.width, 1e-6f), (p.y - r.y) / std::max(r.height, 1e-6f), p.z};
}
Vec3 Camera::screenToWorld(Vec3 p) const { return viewportToWorld(screenToViewport(pixelRect(), p)); }
Ray Camera::viewportPointToRay(Vec3 p) const {
  Lens l = lens();
  Vec3 from = viewportToWorld({p.x, p.y, l.nearClip});
  return {from, isOrthographic ? l.forward : (from - l.position).normalized()};
}
Ray Camera::screenPointToRay(Vec3 p) const { return viewportPointToRay(screenToViewport(pixelRect(), p)); }

}  // namespace engine
