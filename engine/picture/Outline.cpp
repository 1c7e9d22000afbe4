/*
 * Collects the meshes below an object and enters the outline in `drawing.outlines` while it is
 * enabled, creating its material only when it is first enabled.
 */
#include "engine/picture/Outline.h"

#include "engine/core/SceneObject.h"
#include "engine/picture/Drawing.h"

namespace engine {

REGISTER(Outline)
REGISTER(HighlightEffect)

void Outline::refresh() { meshes_ = object().getAllInChildren<MeshRenderer>(true); }
void Outline::onEnable() {
  if (!material_) material_ = Material::create("Outline");
  refresh();
  drawing.outlines.push_back(this);
}
void Outline::onDisable() { std::erase(drawing.outlines, Ref<Outline>(this)); }
void Outline::onDestroy() { destroy(material_); }

}  // namespace engine
