/*
 * Runs a shot from firing to its return to the pool, and implements the straight and homing
 * flights and their hits. `onCreate` saves the template's values, `Init` prepares one flight,
 * `onFrame` waits, then moves the shot by type, and `end` restores the saved values and gives the
 * shot back. Activate the shot before setting its target or calling `Init`, since `onEnable`
 * clears the target. After a call that may have run `end`, the shot's fields hold template values
 * again, so callers return at once or use local copies.
 */
#include "game/combat/shots/Bullet.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/motion/Clocks.h"
#include "engine/physics/Physics.h"
#include "engine/picture/ParticleSystem.h"
#include "game/combat/shots/HitEffect.h"
#include "game/combat/weapons/MechPreViewController.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/run/level/GameControl.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(SlowInfo)
REGISTER(Bullet)

// ---- Lifetime ---------------------------------------------------------------------------------------
void Bullet::onCreate() {
  // Must run before a shooter changes these fields, since whatever they hold now is what `end`
  // restores after each flight.
  auto values = resettableValues();
  for (size_t i = 0; i < values.size(); ++i) templateValues_[i] = *values[i];
  templateType_ = type;
  templateFlashHitNum_ = FlashHitNum;
  templateScale_ = object().localScale();
}
void Bullet::onEnable() {
  moveDis = 0;
  isHidden_ = needClearBullet = false;
  target = nullptr;
  object().setLocalScale(templateScale_);
  GameEventDispatcher::addListener(ClearBulletEvent::Name, {this, &Bullet::NeedClearBullet});
}
void Bullet::onDisable() {
  GameEventDispatcher::removeListener(ClearBulletEvent::Name, {this, &Bullet::NeedClearBullet});
  // If `end` caused the deactivation, `isHidden_` is already true and nothing is left to do.
  // Otherwise the shot was disabled from outside, for example along with its muzzle.
  if (type != BulletType::直线销毁 || std::exchange(isHidden_, true)) return;
  object().setActive(false);  // keeps the shot hidden when its muzzle is shown again
}

// The order links each field to its slot in `templateValues_`. A field added here needs a larger
// size in both array types. Fields of other types, such as `FlashHitNum`, are saved and restored
// separately.
std::array<float*, 16> Bullet::resettableValues() {
  return {&speed,
          &range,
          &damage,
          &turnSpeed,
          &hp,
          &g,
          &stunChance,
          &critChance,
          &passChance,
          &bulletBombDamage,
          &bulletBombRange,
          &startWaitTime,
          &damageRangeLow,
          &damageRangeHigh,
          &paraMoveStartUpSpeed,
          &secondDirDistance};
}
void Bullet::end() {
  cancelCalls();
  // Remembered because the flag is cleared here but still decides below which pool gets the shot
  // back.
  bool wasPreview = std::exchange(isPreView, false);
  auto values = resettableValues();
  for (size_t i = 0; i < values.size(); ++i) *values[i] = templateValues_[i];
  FlashHitNum = templateFlashHitNum_;
  slowInfo = {};
  secondMoveDir = {};
  isNoDamage = isCopyFlash = isStopped_ = false;
  timer_ = 0;
  // Set before the deactivation, so that `onDisable` doesn't deactivate the shot a second time.
  isHidden_ = true;
  object().setActive(false);
  type = templateType_;
  if (wasPreview && MechPreViewController::instance)
    MechPreViewController::instance->AddObjectToPool(&object());
  else if (!wasPreview && SpawnManager::instance)
    SpawnManager::instance->PutbackSpawnObject(&object());
  else
    destroy(Ref(&object()));
}
void Bullet::OnBulletCollide() {
  Log::info("OnBulletCollide");
  end();
}

// ---- Start ------------------------------------------------------------------------------------------
void Bullet::SetAddAttri(const BulletLevelPropertyConfig& level) {
  damage = level.bulletDamage;
  bulletBombDamage = level.bulletBombDamage;
  bulletBombRange = level.bulletBombRange;
  stunChance = level.stunChance;
  critChance = level.critChance;
  passChance = level.passChance;
  // Stores what remains of 100 percent: a `slowPercent` of 30 in the level becomes 70 here.
  slowInfo = {level.slowTime, 100 - level.slowPercent};
}
void Bullet::SetAddAttri(const MechLevelPropertyConfig& level) {
  // The cast selects the other overload; without it, this method would call itself forever.
  SetAddAttri(static_cast<const BulletLevelPropertyConfig&>(level));
  speed = level.moveSpeed;
}

bool Bullet::shouldStayAtMuzzle() const {
  return type == BulletType::闪电链 || type == BulletType::激光 || type == BulletType::升高再直线;
}

void Bullet::Init(Vec3 aim, float offset, Ref<MonsterControl> monster) {
  isMovingWithHero_ = isParabolaPending_ = false;
  targetMonster = monster;
  if (monster) {
    monster->ShowTargetCross();
    // The shot follows the monster's first child, not its root object. If `monster` is null, a
    // target set earlier through `SetTarget` is kept.
    target = monster->object().child(0);
  }
  moveDis = idleMoveTimer_ = 0;
  heroVelocity_ = {};
  targetPos = aim;
  Vec3 turn = object().localEulerAngles();
  object().setLocalEulerAngles({turn.x, turn.y + offset, turn.z});
  // This replaces the rotation by `offset`, so a shot without damage points straight at its aim.
  if (isNoDamage) object().lookAt(targetPos);
  // Read only after all turning is done, because straight shots keep flying in this direction.
  moveDirect = object().forward();
  prepare();
}
void Bullet::prepare() {
  switch (type) {
    case BulletType::闪电链: return startLightning();
    case BulletType::激光: return startLaser();
    case BulletType::抛物线:
      // The curve is calculated in `onFrame` once `startWaitTime` has passed, not at the time of
      // firing.
      isParabolaPending_ = true;
      progress_ = 0;
      return;
    case BulletType::曲折移动: return startZigzag();
    case BulletType::水平曲线: return startDrift();
    // Replaces any range set by the shooter. With the aim 20 metres away and `moveBacPer` at 0.8,
    // the shot disappears after 16 metres.
    case BulletType::直线销毁: range = distance(object().position(), targetPos) * moveBacPer; return;
    case BulletType::曲线: return startArc();
    default: return;
  }
}

// ---- Each frame -------------------------------------------------------------------------------------
float Bullet::deltaTime() const { return timeline ? timeline->deltaTime() : Time::delta; }
uint32_t Bullet::enemyLayer() const {
  // Each layer is one bit of the mask, so several layers can be combined.
  if (owner == BulletOwner::怪物) return 1u << Layer::Player;
  return 1u << Layer::Monster | 1u << Layer::Obstacle | 1u << Layer::Ground;
}
bool Bullet::hasPassedTarget(Vec3 way) const {
  constexpr float maxAngle = 30;  // degrees
  // On a straight path the angle is near 0 before the target and near 180 behind it, so the limit
  // leaves room for small deviations.
  return angle(way, moveDirect) > maxAngle;
}

void Bullet::onFrame() {
  // Checked before the test for a running game, so that shots are also cleared while the run is
  // stopped.
  if (needClearBullet || Master::GameState == GameState::LevelComplete) return end();
  if (!isPreView && !Master::IsGameRun()) return;
  // The frame that completes the wait still returns, so movement begins one frame later. With a
  // `startWaitTime` of 0 the shot moves at once.
  if (timer_ < startWaitTime) {
    timer_ += deltaTime();
    return;
  }
  if (std::exchange(isParabolaPending_, false)) InitParaCurveMove();
  move();
}
void Bullet::move() {
  bool isMonsterShot = owner == BulletOwner::怪物;
  switch (type) {
    case BulletType::直线: return !isMonsterShot ? LineMove() : isMovingWithHero_ ? LocalLineMove() : MonsterLineMove();
    case BulletType::跟踪导弹: return FollowMove();
    case BulletType::闪电链: return FixFlashChain();
    case BulletType::激光: return FixLaser();
    case BulletType::抛物线: return ParacurveMove();
    case BulletType::曲折移动: return DartMove();
    case BulletType::分裂: return SplitMove();
    case BulletType::升高再直线: return GoHightMove();
    case BulletType::水平曲线: return isMonsterShot ? HorizontalCurveMove() : void();
    case BulletType::直线销毁: return LineDestroy();
    case BulletType::曲线: return DoBounceMove();
  }
}

// ---- Straight and homing shots ----------------------------------------------------------------------
bool Bullet::endIfOutOfRange() {
  // Counts only the shot's own speed, not the velocity taken over from the hero. If this returns
  // true, the caller must stop, because the shot has already been reset.
  moveDis += speed * deltaTime();
  if (moveDis <= range) return false;
  end();
  return true;
}
// Returns what the shot hits. The ray also covers the distance that the shot has moved in this frame, so that shots
// don't pass through enemies in long frames.
std::optional<RayHit> Bullet::findHitAhead(float margin, float step, uint32_t layers) const {
  // With `rayDis` 2, `margin` 3 and a step of 1, the ray starts 2 behind the shot, is 5 long and
  // ends 3 ahead. With a step of 4 it starts 4 behind, is 7 long and still ends 3 ahead.
  float back = std::max(2.f, step);
  Vec3 forward = object().forward();
  return Physics::ray(object().position() - forward * back, forward, back + rayDis + margin - 2, layers);
}

void Bullet::LineMove() {
  if (endIfOutOfRange()) return;
  float step = speed * deltaTime();
  object().translate(moveDirect * step, true);
  if (isNoDamage || isPreView) return;
  // Only the monster layer is tested, so these shots pass through obstacles and ground. The shot
  // has already moved, which is why the ray has to look back over `step`.
  if (auto hit = findHitAhead(3, step, 1u << Layer::Monster)) strike(*hit);
}

void Bullet::accelerate() {
  idleMoveTimer_ += deltaTime();
  // While idling, `idleSpeed` overrides the speed set by the shooter. With an `idleSpeed` of 20,
  // `lineAccSpeed` 10 and `lineMaxSpeed` 50, full speed is reached about 3 seconds after idling
  // ends.
  if (idleTime >= idleMoveTimer_)
    speed = idleSpeed;
  else if (speed < lineMaxSpeed)
    speed += deltaTime() * lineAccSpeed;
}
void Bullet::MoveWithoutTarget() {
  // Distance isn't counted while the missile follows a target, so it still has its whole range
  // when it loses one.
  if (endIfOutOfRange()) return;
  accelerate();
  auto run = GameControl::Instance();
  heroVelocity_ = {0, 0, run ? run->PlayerMoveSpeed : 0};
  Vec3 step = (moveDirect * speed + heroVelocity_) * deltaTime();
  object().translate(step, true);
  if (isNoDamage || isPreView) return;
  if (auto hit = findHitAhead(2, step.length(), enemyLayer())) strike(*hit);
}

void Bullet::FollowMove() {
  // Two shots that meet destroy each other. The ray may hit the missile itself, which must not
  // count as a meeting.
  if (auto met = Physics::ray(object().position(), object().forward(), 1.5f); met && &met->object() != &object())
    if (auto other = met->object().get<Bullet>()) {
      other->end();
      return end();
    }
  if (target && !target->isActive()) {  // for example because the monster has died
    target = nullptr;
    // `moveDirect` may still hold an older direction; this makes the missile continue the way it
    // now points.
    moveDirect = object().forward();
  }
  if (!target) return MoveWithoutTarget();
  Vec3 way = target->position() - object().position();
  // Squared to match the limits: a `destroyDis` of 5 means about 2.2 metres, a `followPathDis` of
  // 15 about 3.9.
  float left = way.lengthSquared();
  accelerate();
  if (left <= destroyDis) return strikeTarget();
  if (left <= followPathDis) {
    moveDirect = way.normalized();
    // In a long frame, the shot would otherwise fly past the target and turn back.
    float step = std::min(speed * deltaTime(), way.length());
    // At speed 50, a frame of 0.1 seconds would cover 5 metres; with 3 metres left, the shot moves
    // only 3.
    return object().translate(moveDirect * step + heroVelocity_ * deltaTime(), true);
  }
  // Turning gets faster the longer the chase lasts; `end` restores the initial `turnSpeed`.
  turnSpeed += deltaTime() * turnSpeedAcc;
  // Only the yaw is used, so the missile flies level here and corrects its height in the final
  // approach above.
  Quat wanted = Quat::fromEuler(0, Quat::looking(way).toEuler().y, 0);
  object().setRotation(slerp(object().rotation(), wanted, deltaTime() * turnSpeed));
  object().translate((object().forward() * speed + heroVelocity_) * deltaTime(), true);
}
void Bullet::strikeTarget() {
  // Saved first, because the target may be gone after the damage message; hence also the second
  // check of `target` below.
  Vec3 place = target->position();
  target->sendUp("OnBulletHurt", damage, Need::None);
  if (KVUIInterface::instance) KVUIInterface::instance->ShowBulletDamage(damage, place, true, nullptr);
  if (target) HitEffect::show(exploreEffect, place, target->rotation(), 0.6f);
  end();
}

// ---- Hits -------------------------------------------------------------------------------------------
static bool happens(float percent) { return percent > float(Random::range(0, 100)); }

// Applies a hit in a fixed order: direct damage, stun, effect, blast, then the end of the shot and
// the slowdown. The blast is centred on the shot, uses neither the random factor nor the critical
// bonus, and doesn't exclude the object already struck. It must precede `end`, which resets its
// damage and radius.
void Bullet::strike(const RayHit& hit) {
  Ref<SceneObject> struck = &hit.object();
  if (struck->layer == Layer::Trigger || struck->layer == Layer::Player) return;
  // With `damage` 10 and factors from 0.9 to 1.1, a hit deals 9 to 11, or up to 22 if critical. If
  // both factors are 0, it deals nothing.
  float dealt = damage * Random::range(damageRangeLow, damageRangeHigh);
  bool isCritical = happens(critChance);
  if (isCritical) dealt *= 2;
  bool isMonster = struck->layer == Layer::Monster;
  // Layer and rotation are read before the message, since the struck object may not survive it.
  Quat turn = struck->rotation();
  struck->sendUp("OnBulletHurt", dealt, Need::None);
  if (isMonster && KVUIInterface::instance)
    KVUIInterface::instance->ShowBulletDamage(dealt, hit.point, isCritical, nullptr);
  if (struck && happens(stunChance)) struck->sendUp("OnStun", 2.f, Need::None);
  if (auto shown = HitEffect::show(exploreEffect, hit.point, turn, 0.6f)) {
    // The particles take their rotation in radians: a shot turned by 90 degrees gives about 1.57.
    float yaw = object().localEulerAngles().y * radiansPerDegree;
    for (auto& particles : shown->getAllInChildren<ParticleSystem>(true)) particles->startRotation = {yaw, yaw};
  } else if (struck) {
    struck->sendUp("ShowHurtSpecialEffect", hit.point, Need::None);
  }
  if (bulletBombDamage > 0 && bulletBombRange > 0)
    for (auto& near : Physics::overlapSphere(object().position(), bulletBombRange, enemyLayer()))
      if (near) near->object().sendUp("OnHurt", bulletBombDamage, Need::None);
  // Copied because `end` clears `slowInfo` before the message is sent.
  auto slow = slowInfo;
  // At a `passChance` of 0 the shot ends with its first hit; otherwise it may fly on and strike
  // again.
  if (!happens(passChance)) end();
  if (slow.slowTime > 0 && struck) struck->sendUp("OnSlow", slow, Need::None);
}

}  // namespace game
