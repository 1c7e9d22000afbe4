/*
 * Enters renderers in `drawing` while they are enabled, and finds the material, mesh and world
 * bounds of each.
 */
#include "engine/picture/Renderer.h"

#include "engine/core/SceneObject.h"
#include "engine/picture/Drawing.h"

namespace engine {

REGISTER(Renderer)
REGISTER(MeshFilter)
REGISTER(MeshRenderer)
REGISTER(ShapeRenderer)

std::vector<Ref<Texture>> LightMaps::maps;

void Renderer::onEnable() { drawing.add(*this); }
void Renderer::onDisable() { drawing.remove(*this); }
void Renderer::onDestroy() { destroy(own_); }

Ref<Material> Renderer::ownMaterial() {
  // If `material` was replaced in the meantime, the old copy is destroyed and the new material is
  // copied.
  if (own_ && material == own_) return own_;
  destroy(own_);
  own_ = material ? material->copy() : Material::create("Lit");
  return material = own_;
}

Ref<Mesh> MeshRenderer::mesh() const {
  if (!filter_) filter_ = get<MeshFilter>();
  return filter_ ? filter_->mesh : nullptr;
}
Bounds MeshRenderer::bounds() const {
  const Matrix& m = object().matrix();
  Ref<Mesh> shape = mesh();
  if (!shape) return {m.p, {}};
  Bounds b = shape->bounds();
  Vec3 e = b.extents;
  // Sums up how far each turned axis of the box reaches along one world axis. A unit cube turned
  // by 45° about y reaches 0.71 along x.
  auto reach = [&](float x, float y, float z) { return std::fabs(x) * e.x + std::fabs(y) * e.y + std::fabs(z) * e.z; };
  return {m.point(b.centre), {reach(m.x.x, m.y.x, m.z.x), reach(m.x.y, m.y.y, m.z.y), reach(m.x.z, m.y.z, m.z.z)}};
}

}  // namespace engine
