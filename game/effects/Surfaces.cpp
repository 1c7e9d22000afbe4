#include "game/effects/Surfaces.h"

#include "engine/picture/Renderer.h"
#include "engine/picture/Shaders.h"

namespace game {

REGISTER(CadrelMaterial)
REGISTER(RenderQueueSetter)
REGISTER(RenderBeyondParent)

void CadrelMaterial::onStart() {
  if (life > 0) callLater("CadrelDelete", life);
  myRender = get<Renderer>();
}
void CadrelMaterial::onFrame() {
  auto material = myRender ? myRender->ownMaterial() : nullptr;
  if (!material) return;
  Colour tint = _TintColor;
  tint.a *= alphaCurve.at(float(Time::now));
  material->setColour("_TintColor", tint);
  if (UVTile != Vec2{1, 1}) material->tiling = UVTile;
  if (UVSpeed != Vec2{}) material->offset = material->offset + UVSpeed * Time::delta;
}

void RenderBeyondParent::onStart() {
  auto renderer = get<Renderer>(), before = object().parent() ? object().parent()->get<Renderer>() : nullptr;
  if (!renderer || !before || !renderer->material || !before->material) return;
  const Material& shown = *before->material;
  int queue = shown.renderQueue >= 0 ? shown.renderQueue : Shader::find(shown.shader).queue;
  renderer->ownMaterial()->renderQueue = queue + 100;
}

}  // namespace game
