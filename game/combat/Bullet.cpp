#include "game/combat/Bullet.h"

#include "engine/data/Templates.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/TextMesh.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(Bullet)
REGISTER(DamageNumber)

void Bullet::onCreate() { boxCollider = object().getInChildren<BoxCollider>(true); }
void Bullet::onEnable() { GameEventDispatcher::addListener(ClearBulletEvent::Name, {this, &Bullet::OnClear}); }
void Bullet::onDisable() {
  isFlying_ = false;
  GameEventDispatcher::removeListener(ClearBulletEvent::Name, {this, &Bullet::OnClear});
}

// ---- Its start --------------------------------------------------------------------------------------
void Bullet::Init(Vec3 target, float offset, Ref<MonsterControl>) {
  auto hero = PlayerControl::Instance();
  Vec3 from = object().position(), way = target + object().right() * offset - from;
  direction_ = way == Vec3::zero ? object().forward() : way.normalized();
  object().lookAlong(direction_);
  left_ = owner ? way.length() + 6 : range;  // a monster's goes on past the hero
  heroBefore_ = hero ? hero->object().position() : Vec3();
  isFlying_ = true;
  auto road = GroundManager::Instance();
  isLocal_ = !owner && road && road->isReverse;  // what he shoots at then runs after him
}
void Bullet::InitLocal(float offset) {
  auto hero = PlayerControl::Instance();
  if (!hero) return ForceClearBullet();
  Init(hero->object().toWorld({offset, 2, 0}), 0, nullptr);
  isLocal_ = true;
}

// ---- Its flight -------------------------------------------------------------------------------------
void Bullet::onFrame() {
  if (isFlying_ && Master::IsGameRun()) fly();
}
void Bullet::fly() {
  float step = speed * Time::delta;
  auto hero = PlayerControl::instance;
  Vec3 heroNow = hero ? hero->object().position() : heroBefore_, from = object().position();
  if (isLocal_) from += heroNow - heroBefore_;
  Vec3 to = from + direction_ * step;
  object().setPosition(to);
  bool hasHit = owner ? hitsHero(from - (isLocal_ ? heroNow : heroBefore_), to - heroNow) : hitsMonster(from, to);
  heroBefore_ = heroNow;
  if (!hasHit && (left_ -= step) <= 0) ForceClearBullet();
}

// Both as seen from the hero: he moves as fast as a shot.
bool Bullet::hitsHero(Vec3 from, Vec3 to) {
  auto hero = PlayerControl::instance;
  if (!hero) return false;
  constexpr float radius = 0.8f, standing = 2.2f, rolling = 1.1f;
  Vec3 way = to - from, flat = {way.x, 0, way.z};
  float t = flat == Vec3::zero ? 0 : clamp01(-dot(Vec3{from.x, 0, from.z}, flat) / flat.lengthSquared());
  Vec3 nearest = from + way * t;
  bool isRolling = hero->character && (hero->character->isRoll || hero->character->isRollLoop);
  if (nearest.x * nearest.x + nearest.z * nearest.z > radius * radius) return false;
  if (nearest.y < -0.3f || nearest.y > (isRolling ? rolling : standing)) return false;
  bool isShield = hero->attackCtrl && hero->attackCtrl->isShield;
  explode(hero->object().position() + nearest);
  if (!isShield) GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(damage, true));
  return true;
}

bool Bullet::hitsMonster(Vec3 from, Vec3 to) {
  constexpr uint32_t layers = 1u << Layer::Monster | 1u << Layer::Obstacle | 1u << Layer::Ground;
  Vec3 way = to - from;
  auto hit = Physics::sphereCast(from, 0.15f, way.normalized(), way.length(), layers);
  if (!hit) return false;
  auto& target = hit->object();
  explode(hit->point);
  if (target.layer == Layer::Monster) DamageNumber::show(int(damage), hit->point);
  target.sendUp("OnBulletHurt", damage, Need::None);
  return true;
}

// ---- Its end ----------------------------------------------------------------------------------------
void Bullet::explode(Vec3 place) {
  if (exploreEffect) destroy(world.copy(exploreEffect, place, Quat()), 0.6);
  ForceClearBullet();
}
void Bullet::OnBulletHurt(float damage) {
  if (!isFlying_ || (hp -= damage) > 0) return;
  explode(object().position());
}
void Bullet::ForceClearBullet() {
  if (!std::exchange(isFlying_, false)) return;
  SpawnManager::GiveBack(&object());
}

// ---- Numbers ----------------------------------------------------------------------------------------
void DamageNumber::show(int damage, Vec3 place) {
  auto pools = SpawnManager::Instance();
  static Ref<SceneObject> original;
  if (!original) original = loadTemplate("Skills/DamageNumber");
  auto made = pools && original ? pools->GetSpawnObjectByPrefab(original, false) : nullptr;
  auto text = made ? made->get<TextMesh>() : nullptr;
  if (!text) return;
  text->text = std::to_string(damage);
  made->setPosition(place);
  made->setActive(true);
  made->get<DamageNumber>()->age_ = 0;
}
void DamageNumber::onFrame() {
  age_ += Time::delta;
  if (age_ >= lifeTime) return SpawnManager::GiveBack(&object());
  object().translate({0, rise * Time::delta, 0}, true);
  if (auto camera = Camera::main()) object().setRotation(camera->object().rotation());
  object().setLocalScale(Vec3::one * std::min(1.f, 0.4f + age_ * 8));
}

}  // namespace game
