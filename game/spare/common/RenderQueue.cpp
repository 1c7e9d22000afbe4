/*
 * Sets the render queue of materials in two ways. One component writes to the renderer's shared
 * material, once at start or on request; the other writes to the object's own copy and checks
 * every frame for a changed value.
 */
#include "game/spare/common/RenderQueue.h"

#include "engine/picture/Renderer.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(VelkarRenderQueue)
REGISTER(RenderQ)

void VelkarRenderQueue::onStart() {
  if (!autoPlay) return;
  SetQueue();
  // The work is done once, so the component switches itself off, even if no material was found.
  setEnabled(false);
}
void VelkarRenderQueue::SetQueue() {
  auto material = GetMaterial();
  if (!material) return;
  material->renderQueue = renderQueueBase;
  VelkarLog::Log("当前序列", material->renderQueue);
}
void VelkarRenderQueue::GetQueue() {
  if (auto material = GetMaterial()) VelkarLog::Log("当前序列", material->renderQueue);
}
Ref<Material> VelkarRenderQueue::GetMaterial() {
  auto renderer = get<Renderer>();
  // Each missing part gets its own error message; in both cases the caller receives null.
  if (!renderer)
    VelkarLog::Error("当前对象找不到 渲染对象");
  else if (!renderer->material)
    VelkarLog::Error("当前对象找不到 材质球");
  return renderer ? renderer->material : nullptr;
}

void RenderQ::onCreate() { apply(); }
void RenderQ::onFrame() {
  if (renderQueue != PrerenderQueue) apply();
}
void RenderQ::apply() {
  // Recorded before the renderer is looked up, so an object without one isn't tried again every
  // frame, only after renderQueue changes.
  PrerenderQueue = renderQueue;
  auto renderer = get<Renderer>();
  if (auto material = renderer ? renderer->ownMaterial() : nullptr) material->renderQueue = renderQueue;
}

}  // namespace game
