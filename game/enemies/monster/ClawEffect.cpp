#include "game/enemies/monster/ClawEffect.h"

#include "engine/picture/Camera.h"
#include "engine/picture/ParticleSystem.h"
#include "game/camera/CameraFollow.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(ClawEffect)

void ClawEffect::onCreate() {
  pSList = object().getAllInChildren<ParticleSystem>(true);
  for (auto& particles : pSList) psStartSizeList.push_back({particles->startSize.low, particles->startSize.high});
}

void ClawEffect::show(Ref<SceneObject> claw, Vec3 place, float size, float angle) {
  auto rig = CameraFollow::Instance;
  auto pools = SpawnManager::Instance();
  if (!claw || !rig || !rig->cam || !pools) return;
  Vec3 screen = rig->cam->worldToScreen(place);
  Rect all = rig->cam->pixelRect();
  if (screen.z <= 0 || screen.x < 0 || screen.x > all.width || screen.y < 0 || screen.y > all.height) return;
  auto made = pools->GetSpawnObjectByPrefab(claw, false);
  auto mark = made ? made->get<ClawEffect>() : nullptr;
  if (!mark) return;
  made->setActive(false);
  made->setParent(&rig->cam->object());
  made->setLocalScale(Vec3::one * size);
  mark->Init({screen.x, screen.y, 1}, angle);
}

void ClawEffect::Init(Vec3 sPos, float ang) {
  if (FollowScale && oriScaleValue > 0) FixScale(FollowScale->scale().x / oriScaleValue);
  if (auto rig = CameraFollow::Instance; rig && rig->cam) {
    object().setPosition(rig->cam->screenToWorld(sPos));
    object().setRotation(rig->cam->object().rotation());
  }
  if (child) child->setLocalEulerAngles({0, 0, -ang});
  object().setActive(true);
  isInited = true;
  timer = 0;
}
void ClawEffect::FixScale(float rate) {
  for (size_t i = 0; i < pSList.size(); ++i)
    if (pSList[i]) pSList[i]->startSize = {psStartSizeList[i].x * rate, psStartSizeList[i].y * rate};
}

void ClawEffect::onLateFrame() {
  if (!isInited || (timer += Time::delta) <= hideTime) return;
  isInited = false;
  if (child) child->setLocalRotation({});
  SpawnManager::returnToPool(&object());
}

}  // namespace game
