// The movement of shots that don't check for collisions in flight. Most of these shots are fired by monsters, and can
// hurt the hero only when they arrive.
#include "engine/core/Random.h"
#include "engine/physics/Collider.h"
#include "game/combat/shots/Bullet.h"
#include "game/combat/shots/HitEffect.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

// ---- Arrival ----------------------------------------------------------------------------------------
void Bullet::arrive(bool hurts) {
  auto hero = PlayerControl::Instance();
  bool isShielded = hero && hero->attackCtrl && hero->attackCtrl->isShield;
  float dealt = damage;
  end();
  if (hurts && !isShielded) GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(dealt, true));
}
void Bullet::explode() { HitEffect::show(exploreEffect, object().position(), Quat(), 0.5f); }

void Bullet::OnBulletHurt(float hurt) {
  hp -= hurt;
  if (hp > 0) return;
  explode();
  end();
}

// ---- Straight shots ---------------------------------------------------------------------------------
void Bullet::MonsterLineMove() {
  moveDis += speed * deltaTime();
  if (moveDis > range) return arrive(secondMoveDir == Vec3::zero);
  object().translate(object().forward() * speed * deltaTime(), true);
}

// ---- Shots that move along with the hero ------------------------------------------------------------
Vec3 Bullet::aimPosition() const { return target->position() + target->up() * 2 + target->right() * missDistance_; }
void Bullet::InitLocal(float offset) {
  auto hero = PlayerControl::Instance();
  if (!hero) return end();
  isMovingWithHero_ = true;
  missDistance_ = offset;
  target = &hero->object();
  targetPos = aimPosition();
  moveDis = idleMoveTimer_ = 0;
  moveDirect = (targetPos - object().position()).normalized();
  object().lookAt(targetPos);
  range = distance(object().position(), targetPos);
  lastHeroPosition_ = target->position();
  isParabolaPending_ = false;
  if (type == BulletType::抛物线) aimParabola();
}
Vec3 Bullet::consumeHeroMovement() {
  if (!target) return {};
  Vec3 now = target->position();
  return now - std::exchange(lastHeroPosition_, now);
}
void Bullet::LocalLineMove() {
  if (!target) return end();
  Vec3 from = object().position() + consumeHeroMovement();
  targetPos = aimPosition();
  object().lookAlong(targetPos - from);
  from = moveTowards(from, targetPos, speed * deltaTime());
  object().setPosition(from);
  if ((targetPos - from).lengthSquared() < 1) arrive(missDistance_ == 0);
}

// ---- Parabola ---------------------------------------------------------------------------------------
void Bullet::InitParaCurveMove() {
  float rise = targetPos.y - object().position().y;
  g = -10;
  if (paraMoveStartUpSpeed != 0 && curvetime > 0)
    g = 2 * (rise - paraMoveStartUpSpeed * curvetime) / (curvetime * curvetime);
  aimParabola();
}
void Bullet::aimParabola() {
  progress_ = 0;
  if (curvetime <= 0) return;  // the shot arrives immediately
  startVector_ = (targetPos - object().position()) / curvetime - Vec3{0, 0.5f * g * curvetime, 0};
}
void Bullet::ParacurveMove() {
  progress_ += deltaTime();
  Vec3 step = (startVector_ + Vec3{0, progress_ * g, 0}) * deltaTime();
  if (isMovingWithHero_) step += consumeHeroMovement();
  object().translate(step, true);
  if (progress_ < curvetime) return;
  explode();
  arrive(true);
}

// ---- Zigzag -----------------------------------------------------------------------------------------
void Bullet::startZigzag() {
  Vec3 from = object().position();
  int count = std::max(1, MaxTargetNum);
  waypoints_.clear();
  for (int i = 0; i < count - 1; ++i) {
    Vec3 point = from - (from - targetPos) * (float(i + 1) / float(count));
    point.x += i % 2 ? -dartFlyOffset : dartFlyOffset;
    waypoints_.push_back(point);
  }
  waypoints_.push_back(targetPos);
  waypointIndex_ = 0;
  moveDirect = (waypoints_[0] - from).normalized();
  if (!weakPointCollider_) weakPointCollider_ = get<SphereCollider>();
  setStopped(false);
}
void Bullet::setStopped(bool isStopped) {
  isStopped_ = isStopped;
  progress_ = 0;
  if (weakPointCollider_) weakPointCollider_->setEnabled(isStopped);
  if (weakPointObj) weakPointObj->setActive(isStopped);
}
void Bullet::DartMove() {
  Vec3 from = object().position();
  if (distance(from, targetPos) < 1 || waypointIndex_ >= waypoints_.size()) return arrive(true);
  if (isStopped_) {
    progress_ += Time::delta;
    if (progress_ > DartWaitTime) setStopped(false);
    return;
  }
  Vec3 point = waypoints_[waypointIndex_];
  float step = std::min(speed * Time::delta, distance(from, point));  // don't overshoot in a long frame
  object().translate(moveDirect * step, true);
  from = object().position();
  if (distance(from, point) >= 1) return;
  setStopped(true);
  if (++waypointIndex_ < waypoints_.size()) moveDirect = (waypoints_[waypointIndex_] - from).normalized();
}

// ---- Splitting --------------------------------------------------------------------------------------
void Bullet::SplitMove() {
  float left = distance(object().position(), targetPos);
  object().translate(moveDirect * std::min(speed * Time::delta, left), true);
  if (distance(object().position(), targetPos) > splitDistance) return;
  auto pools = SpawnManager::instance;
  for (size_t i = 0; i < std::min(splitObjs.size(), splitPoses.size()); ++i) {
    if (!splitObjs[i] || !splitPoses[i]) continue;
    auto made = pools ? pools->GetSpawnObjectByPrefab(splitObjs[i], false) : world.copy(splitObjs[i]);
    auto part = made ? made->get<Bullet>() : nullptr;
    if (!part) continue;
    made->setPosition(splitPoses[i]->position());
    made->lookAt(targetPos);
    made->setActive(true);
    part->type = BulletType::直线;
    part->owner = BulletOwner::怪物;
    part->startWaitTime = splitWaitTime;
    part->Init(targetPos, 0, nullptr);
  }
  end();
}

// ---- Rising, then flying straight -------------------------------------------------------------------
void Bullet::GoHightMove() {
  float dt = Time::delta, rising = g < 0 ? std::sqrt(FlyY * -2 / g) : 0;
  if (timer_ < rising) {
    object().translate(object().up() * (-0.5f * g * dt * (2 * timer_ + dt)), true);
    timer_ += dt;
    return;
  }
  if (needRot && timer_ <= rising + FlyWaitTime) {
    timer_ += dt;
    object().setRotation(slerp(object().rotation(), rotationToTarget(), dt * 3));
    return;
  }
  if (needRot) object().setRotation(rotationToTarget());
  object().setParent(nullptr);
  timer_ = 0;
  type = BulletType::直线;
  Init(targetPos, 0, nullptr);
}
Quat Bullet::rotationToTarget() const {
  Vec3 way = targetPos - object().position();
  return Quat::looking(hasPassedTarget(way) ? moveDirect : way);
}

// ---- Drifting sideways ------------------------------------------------------------------------------
void Bullet::startDrift() {
  float seconds = speed > 0 ? range / speed : 0;
  driftAcceleration_ = seconds > 0 ? secondMoveDir * (2 * secondDirDistance / (seconds * seconds)) : Vec3();
  secondMoveDir = {};
}
void Bullet::HorizontalCurveMove() {
  moveDis += speed * deltaTime();
  if (moveDis > range) return arrive(secondMoveDir == Vec3::zero);
  secondMoveDir += driftAcceleration_ * deltaTime();
  Vec3 step = (moveDirect * speed + secondMoveDir) * deltaTime();
  object().lookAlong(step);
  object().translate(step, true);
}

// ---- Flying straight, then disappearing -------------------------------------------------------------
void Bullet::LineDestroy() {
  moveDis += speed * deltaTime();
  object().setLocalPosition(object().localPosition() + Vec3{0, 0, speed * deltaTime()});
  object().setLocalRotation(Quat());
  if (moveDis >= range) end();
}

// ---- Arc --------------------------------------------------------------------------------------------
void Bullet::startArc() {
  auto hero = PlayerControl::Instance();
  Vec3 from = object().position(), half = (targetPos - from) * 0.5f;
  Vec3 chord = (from - targetPos).normalized(), down = hero ? -hero->object().up() : Vec3::down;
  Vec3 aside = projectOnPlane(down, chord).normalized();
  // If the shot flies straight up or down, `down` gives no sideways direction.
  if (aside == Vec3::zero) aside = projectOnPlane(Vec3::forward, chord).normalized();
  aside = Quat::around(chord, Random::range(curveAngleRange.x, curveAngleRange.y)) * aside;
  float far = (half.lengthSquared() - 20) / 20;
  if (std::abs(far) < 0.01f) far = 0.01f;  // otherwise, the direction of the arc would be undefined
  arcCentre_ = from + half + aside * far;
  startVector_ = from - arcCentre_;
  arcEnd_ = targetPos - arcCentre_;
  progress_ = 0;
}
void Bullet::DoBounceMove() {
  progress_ += deltaTime() * speed;
  object().setPosition(arcCentre_ + slerp(startVector_, arcEnd_, clamp01(progress_)));
  if (distance(object().position(), targetPos) >= 0.1f) return;
  explode();
  arrive(true);
}

}  // namespace game
