/*
 * Aims and fires while the pointer is down and not on the UI, then moves the bullets in the late
 * frame. `SetTargetPos` stores the target and its distance, and bullets in flight read both, so
 * they hit whatever was targeted last rather than what they were fired at.
 */
#include "game/spare/run/FireRayLine.h"

#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(FireRayLine)

void FireRayLine::onCreate() {
  self = &object();
  bulletList.clear();
  if (!fireTrans) fireTrans = self;
}

void FireRayLine::onFrame() {
  if (!Input::isPointerDown() || (KVUIInterface::instance && KVUIInterface::instance->IsPointOnUI())) return;
  Vec3 aim = GetWorldTargetPos(Input::pointer());
  // The first ray went from the camera. This one starts at the gun, because something may stand
  // between the gun and the point aimed at.
  if (auto hit = Physics::ray(self->position(), (aim - self->position()).normalized(), 50, Layer::all))
    SetTargetPos(hit->point, &hit->object());
  else
    SetTargetPos(aim, nullptr);
  Fire();
}

Vec3 FireRayLine::GetWorldTargetPos(Vec2 pointer) const {
  auto camera = Camera::main();
  if (!camera) return TargetPos;
  Ray sight = camera->screenPointToRay({pointer.x, pointer.y, 0});
  if (auto hit = Physics::ray(sight.origin, sight.direction, 50, Layer::all)) return hit->point;
  return camera->screenToWorld({pointer.x, pointer.y, MaxDistance});
}

void FireRayLine::SetTargetPos(Vec3 point, Ref<SceneObject> enemy) {
  TargetPos = point;
  enemyTrans = enemy;
  // There is no direction to the gun's own position, so the rotation and `laserLength` stay as
  // they were.
  if (point == self->position()) return;
  laserLength = distance(point, self->position());
  self->lookAt(point);
  if (fireTrans) fireTrans->lookAt(point);
  Vec3 turned = self->localEulerAngles();
  self->setLocalEulerAngles({turned.x, turned.y, 0});
}

void FireRayLine::Fire() {
  auto pools = SpawnManager::Instance();
  // `onLateFrame` counts `firecdTime` down. At a `FireRate` of 0.2, holding the pointer gives at
  // most about five bullets a second.
  if (firecdTime > 0 || !pools || !BulletObj) return;
  auto bolt = pools->GetSpawnObjectByPrefab(BulletObj, false);
  if (!bolt) return;
  // As a child of `fireTrans`, the bullet starts at its origin and swings along when the gun
  // turns.
  bolt->setParent(fireTrans);
  bolt->setLocalPosition({});
  bolt->setLocalRotation({});
  bolt->setActive(true);
  bulletList.push_back(bolt);
  firecdTime = FireRate;
}

void FireRayLine::onLateFrame() {
  firecdTime = std::max(firecdTime - Time::delta, 0.f);
  std::erase_if(bulletList, [this](Ref<SceneObject> bolt) {
    if (!bolt) return true;
    bolt->translate({0, 0, bulletSpeed * Time::delta});
    // Local z is the distance flown. At a speed of 20, a target 10 away is reached after half a
    // second.
    if (bolt->localPosition().z < laserLength) return false;
    if (enemyTrans) enemyTrans->sendUp("OnHurt", 1, Need::None);
    SpawnManager::Instance()->AddObjectToPool(bolt);
    return true;
  });
}

}  // namespace game
