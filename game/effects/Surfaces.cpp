/*
 * Updates the tint, tiling and offset of a renderer's own material in each frame, or hands one
 * material to several renderers on creation.
 */
#include "game/effects/Surfaces.h"

#include "engine/picture/Renderer.h"

namespace game {

REGISTER(CadrelMaterial)
REGISTER(Paint)

void CadrelMaterial::onStart() {
  if (life > 0) callLater("CadrelDelete", life);
  myRender = get<Renderer>();
}
void CadrelMaterial::onFrame() {
  auto material = myRender ? myRender->ownMaterial() : nullptr;
  if (!material) return;
  // Works on a copy, because multiplying `_TintColor` itself would compound the fading from frame
  // to frame.
  Colour tint = _TintColor;
  tint.a *= alphaCurve.at(float(Time::now));
  material->setColour("_TintColor", tint);
  if (UVTile != Vec2{1, 1}) material->tiling = UVTile;
  if (UVSpeed != Vec2{}) material->offset = material->offset + UVSpeed * Time::delta;
}

void Paint::onCreate() {
  for (auto& part : parts) part->material = material;
}

}  // namespace game
