/*
 * Passes the curve and fog settings to a list of materials. `onEnable` chooses their shader and
 * sets the first values, and `onFrame` then keeps them up to date.
 */
#include "game/spare/spawn/CurveViewManager.h"

#include "engine/picture/Material.h"

namespace game {

REGISTER(CurveViewManager)

void CurveViewManager::onEnable() {
  for (auto& material : materials) {
    if (!material) continue;
    material->shader = showFog ? "Custom/Curve" : "Unlit/Texture";
    if (!showFog) continue;
    material->setVector("_QOffset", {curOffset.x, curOffset.y, curOffset.z, 0});
    material->setFloat("_Dist", distance);
  }
}

void CurveViewManager::onFrame() {
  bool isBent = range > 0 || offset.lengthSquared() > 0;
  for (auto& material : materials) {
    if (!material) continue;
    if (isBent) {
      material->setVector("_QOffset", {curOffset.x, curOffset.y, curOffset.z, 0});
      material->setFloat("_Dist", distance);
    }
    if (showFog) {
      material->setFloat("_FogFar", fogFar);
      material->setFloat("_FogNear", fogNear);
    }
  }
  if (!isBent) return;
  timer += Time::delta * damp;
  // Computed after the materials are updated, so it shows in the next frame. With `offset.x` 1 and
  // `range` 2, x sways between -1 and 3.
  curOffset = offset + Vec3{std::sin(timer) * range, 0, 0};
}

void CurveViewManager::Reset() {
  for (auto& material : materials)
    if (material) material->setVector("_QOffset", {});
}

}  // namespace game
