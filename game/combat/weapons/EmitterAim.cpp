// Aims weapons, applies the damage of their rays, and shows their effects.
#include "engine/core/Random.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/LineRenderer.h"
#include "engine/picture/Renderer.h"
#include "game/combat/shots/HitEffect.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/FireLineParticleSystemControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/RunScreens.h"

namespace game {

static Vec3 screenPoint(Vec2 place, float depth = 0) { return {place.x, place.y, depth}; }

void BulletEmitter::findCamera() {
  if (!mainCamera) {
    mainCamera = Camera::main();
    if (!mainCamera) return;
    auto screen = mainCamera->pixelRect();
    crossPosition = lastInputPos = screen.centre();
    ignoreY = screen.height * 0.05f;
    fireTargetPos = mainCamera->screenToWorld(screenPoint(crossPosition, laserLength));
  }
  RayCastCheckDis = mainCamera->farClip;
}

// ---- The aim ----------------------------------------------------------------------------------------
Vec3 BulletEmitter::GetWorldTargetPos(Vec2 finger, bool needShowCross) {
  if (!mainCamera) return fireTargetPos;
  if (needShowCross) {
    finger.y += crossOffset * mainCamera->pixelRect().height;
    finger += {Random::range(-crossRandRange, crossRandRange), Random::range(-crossRandRange, crossRandRange)};
  }
  if (finger.y >= ignoreY) lastInputPos = finger;
  crossPosition = lastInputPos;
  constexpr uint32_t layers = 1u << Layer::AirWall | 1u << Layer::Ground | 1u << Layer::Default;
  Ray ray = mainCamera->screenPointToRay(screenPoint(crossPosition));
  auto hit = Physics::ray(ray.origin, ray.direction, RayCastCheckDis, layers);
  Vec3 aim = hit ? hit->point : mainCamera->screenToWorld(screenPoint(crossPosition, laserLength));
  if (!needShowCross) return aim;
  DrawLockRayLine();
  if (KVUIInterface::instance)
    KVUIInterface::instance->SetCrossPosition(crossPosition, false, false);
  else if (ShootCanvas::instance)
    ShootCanvas::instance->ShowCross(crossPosition, 0.5f);
  return aim;
}

// ---- The ray from the muzzle to the crosshair -------------------------------------------------------
Vec3 BulletEmitter::lockRayEnd() const {
  float depth = mainCamera->worldToScreen(launchportTrans->position()).z;
  return mainCamera->screenToWorld(screenPoint(crossPosition, depth));
}
void BulletEmitter::setRayPoints() {
  auto frame = object().parent();
  Vec3 from = launchportTrans->position();
  firerayLine->setPoint(0, frame ? frame->toLocal(from) : from);
  firerayLine->setPoint(1, frame ? frame->toLocal(lockRayEndPos) : lockRayEndPos);
}
void BulletEmitter::DrawLockRayLine() {
  if (!firerayLine || !launchportTrans || !mainCamera || type != BulletEmitterType::自由方向弹幕) return;
  firerayLine->object().setActive(true);
  launchportTrans->setActive(true);
  lockRayEndPos = lockRayEnd();
  if (auto beam = firerayLine->get<FireLineParticleSystemControl>()) {
    beam->SetPS(&object(), launchportTrans, lockRayEndPos);
    setRayPoints();
  }
  if (bulletPos) {
    bulletPos->setPosition(launchportTrans->position());
    bulletPos->lookAt(lockRayEndPos);
  }
  if (auto muzzle = emitterConfigs.empty() ? nullptr : emitterConfigs[0].firePoint()) muzzle->lookAt(lockRayEndPos);
}
// Hides the ray and moves `bulletPos` back to its original position.
void BulletEmitter::hideRay() {
  if (firerayLine) firerayLine->object().setActive(false);
  if (bulletPos) bulletPos->setLocalPosition(originalBulletPos_);
}
void BulletEmitter::updateRay() {
  if (!firerayLine || !launchportTrans || !mainCamera || !firerayLine->object().isActive()) return;
  if (type != BulletEmitterType::自由方向弹幕) return;
  lockRayEndPos = lockRayEnd();
  setRayPoints();
  if (!needRotUpBody) firerayLine->object().setActive(false);
}

// ---- The monster that shots follow ------------------------------------------------------------------
std::optional<RayHit> BulletEmitter::monsterUnderCrosshair() const {
  if (!mainCamera) return {};
  Ray sight = mainCamera->screenPointToRay(screenPoint(crossPosition));
  return Physics::ray(sight.origin, sight.direction, RayCastCheckDis, 1u << Layer::Monster);
}
Ref<MonsterControl> BulletEmitter::GetTargetMonster(Vec2 finger) {
  auto hero = PlayerControl::Instance();
  if (!hero || !mainCamera) return nullptr;
  auto& body = hero->object();
  Vec3 from = body.position();
  Vec3 ahead = (mainCamera->screenPointToRay(screenPoint(finger)).at(20) - from).normalized() * 20;
  ahead.y = 0;
  Vec3 aside = body.right() * rayRange;
  Ref<MonsterControl> nearest;
  for (Vec3 way : {ahead + aside, ahead - aside, ahead}) {
    auto monster = GetMonsterByRay({from + Vec3::up * 2, way.normalized()});
    if (monster && (!nearest || monster->disToPlayer <= nearest->disToPlayer)) nearest = monster;
  }
  return nearest;
}
Ref<MonsterControl> BulletEmitter::GetMonsterByRay(const Ray& ray) {
  auto hit = Physics::ray(ray.origin, ray.direction, 500, 1u << Layer::Monster);
  if (!hit) return nullptr;
  auto monster = hit->object().get<MonsterControl>();
  auto parent = hit->object().parent();
  if (!monster && parent) monster = parent->get<MonsterControl>();
  if (monster) monster->disToPlayer = GetMonsterDis(monster);
  return monster;
}
float BulletEmitter::GetMonsterDis(Ref<MonsterControl> monster) {
  auto hero = PlayerControl::Instance();
  return monster && hero ? distance(monster->object().position(), hero->object().position()) : 9999;
}

// ---- The ray that does the damage -------------------------------------------------------------------
// Returns true if the ray hits ground without texture coordinates. The ray that does the damage passes through such
// ground while the hero is in the air or `ShootDontCheckNoUV` is set.
bool BulletEmitter::hitsUntexturedGround(const Ray& ray) const {
  auto hit = Physics::ray(ray.origin, ray.direction, RayCastCheckDis, 1u << Layer::Ground);
  auto shape = hit ? hit->object().get<MeshFilter>() : nullptr;
  return shape && shape->mesh && shape->mesh->uv.empty();
}
void BulletEmitter::DoScreenRayHurt() {
  auto hero = PlayerControl::Instance();
  if (type != BulletEmitterType::自由方向弹幕 || !mainCamera) return;
  Ray ray = mainCamera->screenPointToRay(screenPoint(crossPosition));
  uint32_t layers = 1u << Layer::Monster | 1u << Layer::Obstacle | 1u << Layer::Default | 1u << Layer::Ground;
  bool canIgnoreGround = hero && (hero->ShootDontCheckNoUV || (hero->character && hero->character->isInArir));
  if (canIgnoreGround && hitsUntexturedGround(ray)) layers &= ~(1u << Layer::Ground);
  auto hit = Physics::ray(ray.origin, ray.direction, RayCastCheckDis, layers);
  if (!hit) return;

  auto record = shots();
  float damage =
      shotDamageFactor() * (record ? record->bulletDamage * Random::range(damageRangeLow, damageRangeHigh) : 1);
  bool isCritical = record && record->critChance > float(Random::range(0, 100));
  if (isCritical) damage *= 2;
  bool isMonster = hit->object().layer == Layer::Monster;
  hit->object().sendUp("OnBulletHurt", damage, Need::None);
  if (isMonster && KVUIInterface::instance)
    KVUIInterface::instance->ShowBulletDamage(damage, hit->point, isCritical, nullptr);
  showHit(hit->point);
}

// ---- Hit effects: two objects that are used in turn -------------------------------------------------
void BulletEmitter::CreateBulletHitEffectsCache() {
  for (auto& effect : bulletHitEffects) {
    if (effect) destroy(effect);
    effect = copy(bulletHitEffect);
    if (effect) effect->setActive(false);
  }
  curBulletHitEffectIndex = 0;
}
void BulletEmitter::showHit(Vec3 place) {
  auto& effect = bulletHitEffects[size_t(curBulletHitEffectIndex)];
  if (!effect) return;
  effect->setActive(false);
  effect->setPosition(place);
  effect->setActive(true);
  HideHitEffect(curBulletHitEffectIndex, 0.7f);
  curBulletHitEffectIndex = 1 - curBulletHitEffectIndex;
}
void BulletEmitter::HideHitEffect(int index, float hideTime) {
  const char* operation = index == 0 ? "HideHitEffect0" : "HideHitEffect1";
  cancelCalls(operation);
  callLater(operation, hideTime);
}
void BulletEmitter::hideHit(size_t index) {
  if (bulletHitEffects[index]) bulletHitEffects[index]->setActive(false);
}

// ---- Turning the body and arms ----------------------------------------------------------------------
void BulletEmitter::UpdateFirePoint() {
  if (fireModelNeedRot.empty()) return;
  if (bodySpine) turnBody();
  if (shooterType != ShooterType::主角 || !launchportTrans) return;
  for (auto& arm : fireModelNeedRot)
    if (arm) turnArm(*arm);
}
void BulletEmitter::turnBody() {
  auto ships = ShipsControl::instance;
  if (!ships || !ships->playerModelCtrl) return;
  auto& model = ships->playerModelCtrl->object();
  Vec3 way = fireTargetPos - bodySpine->position();
  float yaw = std::atan2(dot(way, model.right()), dot(way, model.forward())) * degreesPerRadian;
  float kept = bodySpine->localEulerAngles().y;
  bodySpine->setLocalEulerAngles({clamp(-yaw, -MaxBodyRotAngle, MaxBodyRotAngle), kept, 0});
}
Ref<SceneObject> BulletEmitter::referencePoint(Ref<SceneObject>& kept, SceneObject& parent, const char* name,
                                               Vec3 place) {
  if (!kept) {
    kept = SceneObject::create(name, &parent);
    kept->setLocalPosition(place);
  }
  return kept;
}
static void turnBy(SceneObject& part, Quat turn) { part.setRotation(turn * part.rotation()); }

void BulletEmitter::turnArm(SceneObject& arm) {
  Vec3 shoulder = arm.position();
  turnBy(arm, Quat::between(launchportTrans->position() - shoulder, fireTargetPos - shoulder));
  if (bodySpine) {
    Vec3 spine = bodySpine->position(), way = launchportTrans->position() - shoulder;
    Vec3 forward = referencePoint(forwardHelpTrans, *bodySpine, "forward辅助点", {0, 1, 0})->position() - spine;
    Vec3 right = referencePoint(rightHelpTrans, *bodySpine, "right辅助点", {0, 0, -1})->position() - spine;
    float tooFar = angle(way, forward) - MaxHandRotAngle;
    if (dot(way, right) < 0 && tooFar > 0) turnBy(arm, Quat::around(cross(way, forward), tooFar));
  }
  if (wristTrans && fingerTrans) turnWrist(arm);
}
void BulletEmitter::turnWrist(SceneObject& arm) {
  Vec3 wrist = wristTrans->position(), way = wrist - arm.position();
  Vec3 up = referencePoint(wristUpHelpTrans, *wristTrans, "Up辅助点", {0, -1, 0})->position() - wrist;
  Vec3 wanted = Quat::around(cross(way, up), 60) * way;
  turnBy(*wristTrans, Quat::between(fingerTrans->position() - wrist, wanted));
  if (Master::gameMode == GameMode::Defense || GroundManager::isRoadReversed())
    wristTrans->setLocalEulerAngles(wristTrans->localEulerAngles() + fixWristEuler);
}

// ---- Sounds and flashes -----------------------------------------------------------------------------
Routine BulletEmitter::PlayShootSound() {
  if (!std::exchange(canPlayShootSound, false)) co_return;
  playShotSound();
  co_await seconds(soundDuration);
  canPlayShootSound = true;
}
void BulletEmitter::flash(const BulletEmitterConfig& config) {
  auto muzzle = config.firePoint();
  if (!muzzle) return;
  if (auto shown = HitEffect::show(config.fireParticle(), muzzle->position(), muzzle->rotation(), 0.5f))
    shown->setParent(&object());
}
Routine BulletEmitter::CreateFireParticle() {
  if (!std::exchange(canPlayFireParticle, false)) co_return;
  for (auto& config : emitterConfigs) flash(config);
  co_await seconds(fireParticleDuration);
  canPlayFireParticle = true;
}
void BulletEmitter::CreateMonsterHurtParticle(int, Vec3 pos) { startRoutine(CreateMonsterHurtParticleNumerator(pos)); }
Routine BulletEmitter::CreateMonsterHurtParticleNumerator(Vec3 pos) {
  if (!std::exchange(canPlayMonsterHurtParticle, false)) co_return;
  if (exploreEffect) HitEffect::show(exploreEffect, pos, exploreEffect->rotation(), 1);
  co_await seconds(fireParticleDuration);
  canPlayMonsterHurtParticle = true;
}
void BulletEmitter::HideAllFireParticles() {
  for (auto& config : emitterConfigs)
    if (auto shown = config.fireParticle(); shown && !shown->isTemplate()) shown->setActive(false);
}

}  // namespace game
