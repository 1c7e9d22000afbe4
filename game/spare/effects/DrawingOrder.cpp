/*
 * Moves an object's material to a later render queue than that of its parent, once at the start.
 */
#include "game/spare/effects/DrawingOrder.h"

#include "engine/picture/Renderer.h"
#include "engine/picture/Shaders.h"

namespace game {

REGISTER(RenderQueueSetter)
REGISTER(RenderBeyondParent)

void RenderBeyondParent::onStart() {
  auto renderer = get<Renderer>(), before = object().parent() ? object().parent()->get<Renderer>() : nullptr;
  if (!renderer || !before || !renderer->material || !before->material) return;
  const Material& shown = *before->material;
  // A negative queue means that the material doesn't override its shader. With a shader queue of
  // 3000, the object gets 3100.
  int queue = shown.renderQueue >= 0 ? shown.renderQueue : Shader::find(shown.shader).queue;
  renderer->ownMaterial()->renderQueue = queue + 100;
}

}  // namespace game
