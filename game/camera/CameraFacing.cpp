#include "game/camera/CameraFacing.h"

#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"

namespace game {

REGISTER(BiaoJiRotToCamera)
REGISTER(LookAtMainCamera)
REGISTER(FixScaleByCameraDistance)
REGISTER(CameraTexture)

static Ref<SceneObject> mainCamera() {
  auto camera = Camera::main();
  return camera ? &camera->object() : nullptr;
}

void BiaoJiRotToCamera::onCreate() {
  self = &object();
  orilocalPosition = self->localPosition();
  if (rotCenter) dis = distance(self->position(), rotCenter->position());
  if (auto camera = mainCamera()) camTrans = camera;
  place();
}
void BiaoJiRotToCamera::place() {
  if (!camTrans || !rotCenter) return;
  rotCenter->lookAt(camTrans->position());
  self->setPosition(rotCenter->position() + rotCenter->forward() * dis);
}
void BiaoJiRotToCamera::onFrame() {
  if (camTrans)
    place();
  else
    camTrans = mainCamera();
}
void BiaoJiRotToCamera::onDisable() { self->setLocalPosition(orilocalPosition); }

void LookAtMainCamera::onFrame() {
  auto camera = mainCamera();
  if (!camera) return;
  if (LookType == LOOKTYPE::面朝摄像机)
    object().lookAt(camera->position(), camera->up());
  else
    object().setRotation(camera->rotation() * Quat::fromEuler({0, 180, 0}));
}

void FixScaleByCameraDistance::onCreate() {
  self = &object();
  oriScale = self->localScale();
}
void FixScaleByCameraDistance::onLateFrame() {
  if (!mainCam) mainCam = Camera::main();
  if (!mainCam || mainCam->isOrthographic) return;
  dis = std::abs(mainCam->worldToScreen(self->position()).z);
  float size = oriScale.x + dis * scalefactor;
  self->setLocalScale(dis < maxScaleDis ? Vec3{size, size, size} : oriScale);
}
void FixScaleByCameraDistance::onDisable() { self->setLocalScale(oriScale); }

void CameraTexture::onFrame() {
  if (!_render) _render = get<Renderer>();
  if (auto material = _render ? _render->ownMaterial() : nullptr) material->texture = t;
}

}  // namespace game
