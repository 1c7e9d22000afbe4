// Shots that don't fly: lightning, which leaps from enemy to enemy, and the laser.
#include "engine/core/Random.h"
#include "engine/physics/Physics.h"
#include "engine/picture/LineRenderer.h"
#include "game/combat/shots/Bullet.h"
#include "game/combat/shots/HitEffect.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

constexpr float visibleDuration = 0.5f, hitDelay = 0.1f;

static Vec3 flat(Vec3 way) { return {way.x, 0, way.z}; }

// ---- Lightning --------------------------------------------------------------------------------------
// The layers that lightning can hit. They don't include the ground, because lightning ends at the origin of the object
// that it hits, and the origin of a road piece can be far away.
uint32_t Bullet::lightningLayers() const { return enemyLayer() & ~(1u << Layer::Ground); }

void Bullet::startLightning() {
  cancelCalls("DoFlashAttack");
  callLater("OnBulletEnter", visibleDuration);
  if (isCopyFlash) {
    stretchLightning(targetPos - object().position());
    return callLater("DoFlashAttack", hitDelay);
  }
  object().setLocalScale(Vec3::one * 0.7f);
  target = nullptr;
  auto met = Physics::ray(object().position(), object().forward(), range, lightningLayers());
  if (!met) return;
  target = &met->object();
  Vec3 way = flat(target->position() - object().position());
  moveDirect = way.normalized();
  stretchLightning(way);
  callLater("DoFlashAttack", hitDelay);
}
void Bullet::stretchLightning(Vec3 way) {
  object().setLocalScale({0.5f, 0.5f, FlashSize > 0 ? way.length() / FlashSize : 1});
}
void Bullet::FixFlashChain() {
  if (!target) return;
  Vec3 way = flat(target->position() - object().position());
  bool isTargetLost = !target->isActive() || hasPassedTarget(way);  // dead monsters become inactive
  if (isTargetLost && !isCallPending("DoFlashAttack")) return end();
  stretchLightning(way);
  object().lookAlong(way);
}

void Bullet::DoFlashAttack() {
  if (!target) return;
  Ref<SceneObject> struck = target;
  Vec3 place = struck->position();
  HitEffect::show(exploreEffect, place, struck->rotation(), 0.6f);
  struck->sendUp("OnHurt", damage, Need::None);
  if (FlashHitNum <= 0 || !FlashBulletPrefab) return;
  Ref<Collider> next;
  for (auto& near : Physics::overlapSphere(place, 8, lightningLayers()))
    if (!next || &next->object() == struck) next = near;  // hit the same object again only if there is no other
  if (next) leapTo(next);
}
void Bullet::leapTo(Ref<Collider> next) {
  auto pools = SpawnManager::instance;
  auto made = pools ? pools->GetSpawnObjectByPrefab(FlashBulletPrefab, false) : world.copy(FlashBulletPrefab);
  auto link = made ? made->get<Bullet>() : nullptr;
  if (!link) return;
  Vec3 from = target->position(), to = next->object().position();
  made->setPosition({from.x, object().position().y, from.z});
  made->lookAlong(flat(to - from));
  made->setActive(true);
  link->type = type;
  link->owner = owner;
  link->damage = damage;
  link->FlashHitNum = FlashHitNum - 1;
  link->isCopyFlash = true;
  link->target = &next->object();
  link->Init(to, 0, nullptr);
}

// ---- Laser ------------------------------------------------------------------------------------------
void Bullet::startLaser() {
  if (!lineRenderer) lineRenderer = object().getInChildren<LineRenderer>(true);
  HitEffect::show(exploreEffect, targetPos, object().rotation(), visibleDuration);
  for (auto& near : Physics::overlapSphere(targetPos, 1, enemyLayer()))
    if (near) near->object().sendUp("OnHurt", damage, Need::None);
  auto hero = PlayerControl::Instance();
  Vec3 from = object().position(), to = targetPos;
  if (!hero || !hero->useFirstView) to.y = from.y;
  if (lineRenderer) {
    lineRenderer->isInWorld = false;
    lineRenderer->setPoint(0, lineRenderer->object().toLocal(from));
    lineRenderer->setPoint(1, lineRenderer->object().toLocal(to));
  }
  callLater("OnBulletEnter", visibleDuration);
}
void Bullet::FixLaser() {
  if (!lineRenderer) return;
  float width = Random::range(0.7f, 1.f);
  lineRenderer->setWidth(width, width);
}

}  // namespace game
