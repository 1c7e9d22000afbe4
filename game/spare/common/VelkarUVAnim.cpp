/*
 * Shifts a material's texture offset a little every frame, wrapping it at the given limits, and on
 * destruction puts back the offset that SetMaterial stored; without a texture the component
 * switches itself off.
 */
#include "game/spare/common/VelkarUVAnim.h"

#include "engine/picture/Renderer.h"

namespace game {

REGISTER(VelkarUVAnim)

bool VelkarUVAnim::hasTexture() const { return animMaterial && animMaterial->texture; }

void VelkarUVAnim::onStart() {
  auto renderer = get<Renderer>();
  if (!renderer)
    setEnabled(false);
  else if (!animMaterial)
    SetMaterial(renderer->material);
}
void VelkarUVAnim::SetMaterial(Ref<Material> material) {
  animMaterial = material;
  if (!hasTexture()) return setEnabled(false);
  defOffset = currOffset = material->offset;
}
float VelkarUVAnim::GetOffset(float now, float speed, float min, float max) const {
  if (speed == 0) return now;
  now += speed * Time::delta;
  // A whole step of 1 looks the same on a repeating texture: with max 1, an offset of 1.02 becomes
  // 0.02.
  return now > max ? now - 1 : now < min ? now + 1 : now;
}
void VelkarUVAnim::onFrame() {
  if (!hasTexture()) return setEnabled(false);
  currOffset.x = GetOffset(currOffset.x, offsetSpeed.x, offsetMin.x, offsetMax.x);
  currOffset.y = GetOffset(currOffset.y, offsetSpeed.y, offsetMin.y, offsetMax.y);
  animMaterial->offset = currOffset;
}
void VelkarUVAnim::onDestroy() {
  if (hasTexture()) animMaterial->offset = defOffset;
}

}  // namespace game
