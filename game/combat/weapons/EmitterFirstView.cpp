// Aiming in the first-person view and with the laser. These functions aren't called yet.
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

void BulletEmitter::UpdateFirstViewBullet() {
  if (!isFireInputHeld() || !mainCamera) return;
  float height = mainCamera->pixelRect().height;
  crossPosition = pointer();
  // The cross is clamped to the range from ignoreY to height - 20 before the jitter is added, so
  // it can end up to 3 pixels outside that range.
  crossPosition.y = clamp(crossPosition.y + crossOffset * height, ignoreY, height - 20);
  crossPosition += {Random::range(-3.f, 3.f), Random::range(-3.f, 3.f)};
  Ray ray = mainCamera->screenPointToRay({crossPosition.x, crossPosition.y, 0});
  auto hit = Physics::ray(ray.origin, ray.direction, 50, 1u << Layer::Monster | 1u << Layer::Npc);
  bool isOnEnemy = hit.has_value();
  // The later casts run if the earlier ones found nothing. A monster or NPC within 50 units
  // therefore wins even if the ground is in front of it.
  if (!hit) hit = Physics::ray(ray.origin, ray.direction, 50, 1u << Layer::Ground);
  if (!hit) hit = Physics::ray(ray.origin, ray.direction, 100, 1u << Layer::AirWall);
  if (!hit) return Log::info("空气墙有漏洞，需要加大面积！");
  fireTargetPos = hit->point;
  if (KVUIInterface::instance) KVUIInterface::instance->SetCrossPosition(crossPosition, false, isOnEnemy);

  for (size_t i = 0; i < emitterConfigs.size(); ++i) {
    auto& config = emitterConfigs[i];
    config.shootTimer += Time::delta;
    if (config.shootTimer < 0.001f) continue;
    // Subtracting the interval instead of zeroing the timer carries the excess over to the next
    // shot. With a rate of 0.2 and frames of 0.016, the timer drops from 0.016 to -0.184 and
    // passes 0.001 again 12 frames later.
    config.shootTimer -= shots() ? shots()->shootRate : 1;
    CreateBullet(int(i), false);
    flash(config);
    playSound();
    if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera(intensity, shaketime);
  }
}

void BulletEmitter::UpdateLaser() {
  if (!laser || !mainCamera) return;
  laser->setActive(isFireInputHeld());
  Vec2 finger = pointer();
  // Without fire input, the fire point keeps its last direction.
  if (isFireInputHeld() && firePoint) firePoint->lookAt(mainCamera->screenToWorld({finger.x, finger.y, laserLength}));
}

// Measures the angle in the plane perpendicular to the axis and takes the sign from the cross
// product, so swapping dirA and dirB flips it. From x to y around z, the result is positive.
float BulletEmitter::AngleAroundAxis(Vec3 dirA, Vec3 dirB, Vec3 axis) {
  dirA = projectOnPlane(dirA, axis);
  dirB = projectOnPlane(dirB, axis);
  return angle(dirA, dirB) * (dot(axis, cross(dirA, dirB)) < 0 ? -1.f : 1.f);
}

}  // namespace game
