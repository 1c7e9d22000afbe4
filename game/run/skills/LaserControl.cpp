#include "game/run/skills/LaserControl.h"

#include "engine/picture/Camera.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"

namespace game {

REGISTER(LaserControl)

void LaserControl::onCreate() {
  self = &object();
  Timer = 0;
  targetscale = {1, 1, 0};
  self->setLocalScale(targetscale);
  mainCamera = Camera::main();
  destroy(self, DestroyTime);
}

// ---- A single beam -------------------------------------------------------------------------------------
void LaserControl::init(float dis) { targetscalez = dis / oriLength; }

void LaserControl::onFrame() {
  if (!targets.empty()) return;  // `aim` sets the length
  Timer = std::min(Timer + speed * Time::delta, DestroyTime);
  self->setLocalScale(
      {targetscale.x, targetscale.y, DestroyTime > 0 ? Timer / DestroyTime * targetscalez : targetscalez});
}

// ---- A sweep -------------------------------------------------------------------------------------------
Vec3 LaserControl::screenAimPoint(const Camera& camera, const SceneObject& gunMuzzle, Vec3 screen) {
  return camera.screenToWorld({screen.x, screen.y, camera.worldToScreen(gunMuzzle.position()).z + 10});
}
Vec3 LaserControl::aimPoint(Ref<SceneObject> target) const {
  if (!target) return targetPos;  // the target is gone, so the beam stays where it is
  auto player = PlayerControl::Instance();
  auto model = player ? player->playerModelCtrl : nullptr;
  if (!mainCamera || !model || model->BulletEmitters.empty() || !model->BulletEmitters[0]) return target->position();
  auto port = model->BulletEmitters[0]->launchportTrans;
  return screenAimPoint(*mainCamera, port ? *port : model->object(), mainCamera->worldToScreen(target->position()));
}
void LaserControl::aim() {
  self->setLocalScale({targetscale.x, targetscale.y, distance(targetPos, self->position()) / oriLength});
  self->lookAt(targetPos);
}
void LaserControl::prepareNextTarget() {
  nexttargetPos = aimPoint(targets[size_t(curIndex)]);
  moveSpeed = scanTime > 0 ? distance(nexttargetPos, targetPos) / scanTime : INFINITY;
}

float LaserControl::init(const std::vector<Ref<SceneObject>>& targets) {
  if (targets.empty()) return 0;
  this->targets = targets;
  targetPos = aimPoint(targets[0]);
  aim();
  curIndex = 1;
  Timer = 0;
  if (targets.size() > 1) prepareNextTarget();
  startRoutine(ScanTarget());
  return waitTime + (waitTime + scanTime) * float(targets.size() - 1);
}

Routine LaserControl::ScanTarget() {
  aim();
  co_await seconds(waitTime);
  while (curIndex < int(targets.size())) {
    Timer += Time::delta;
    targetPos = moveTowards(targetPos, nexttargetPos, moveSpeed * Time::delta);
    aim();
    if (Timer < scanTime) {
      co_await nextFrame();
      continue;
    }
    Timer = 0;
    if (++curIndex < int(targets.size())) prepareNextTarget();
    co_await seconds(waitTime);
  }
  destroy(self);
}

}  // namespace game
