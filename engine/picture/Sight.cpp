#include "engine/picture/Sight.h"

#include <algorithm>

#include "engine/picture/Drawing.h"

namespace engine {

// Returns whether the line from `from` to `from + way` touches the box.
static bool touches(const Bounds& b, Vec3 from, Vec3 way) {
  Vec3 half = way * 0.5f, c = from + half - b.centre, e = b.extents;
  Vec3 h{std::fabs(half.x), std::fabs(half.y), std::fabs(half.z)}, side = cross(half, c);
  return std::fabs(c.x) <= e.x + h.x && std::fabs(c.y) <= e.y + h.y && std::fabs(c.z) <= e.z + h.z &&
         std::fabs(side.x) <= e.y * h.z + e.z * h.y && std::fabs(side.y) <= e.x * h.z + e.z * h.x &&
         std::fabs(side.z) <= e.x * h.y + e.y * h.x;
}
// Returns whether the line passes through the front of a triangle. The back isn't drawn, so it hides nothing.
static bool hitsFrontFace(const Mesh& mesh, bool isMirrored, Vec3 from, Vec3 way) {
  auto corner = [&](size_t i) { return mesh.vertices[size_t(mesh.triangles[i])]; };
  for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
    Vec3 a = corner(i), b = corner(i + 1) - a, c = corner(i + 2) - a, start = from - a;
    if (isMirrored) std::swap(b, c);
    Vec3 normal = cross(b, c), side = cross(start, way);
    float towards = -dot(way, normal), height = dot(start, normal);
    if (towards <= 0 || height < 0 || height > towards) continue;
    float u = dot(c, side), v = -dot(b, side);
    if (u >= 0 && v >= 0 && u + v <= towards) return true;
  }
  return false;
}

bool Drawing::isOccluded(const Camera& camera, Vec3 point,
                         const std::function<bool(const SceneObject&)>& canHide) const {
  Vec3 eye = camera.object().position(), way = point - eye;
  return std::ranges::any_of(rendererEntries_, [&](const RendererEntry& s) {
    if (!s.isMesh || !s.mesh || !touches(s.bounds, eye, way) || !isDrawable(camera, s)) return false;
    // Transparent surfaces hide nothing, and neither do skies, which use a two-sided shader.
    const Shader& shader = s.renderer->material ? shaderOf(*s.renderer->material) : Shader::find("Lit");
    if (shader.blend != Shader::Opaque || shader.sides != Shader::Front) return false;
    const SceneObject& object = s.renderer->object();
    Matrix toMesh = object.matrix().inverse();
    return hitsFrontFace(*s.mesh, s.isMirrored, toMesh.point(eye), toMesh.direction(way)) && canHide(object);
  });
}
bool isOccluded(const Camera& camera, Vec3 point, const std::function<bool(const SceneObject&)>& canHide) {
  return drawing.isOccluded(camera, point, canHide);
}

}  // namespace engine
