/*
 * Runs a pickup from its placement to its collection. In each frame, an active pattern effect
 * moves it; otherwise it either waits for a magnet or flies to the hero. Touch, magnet flight and
 * pattern flight all end in `OnContackPlayer`, where `HasHit` ensures that the rewards are
 * credited once. The pickup then goes back to its pool, so `onEnable` and `Init` must undo what
 * the last use changed.
 */
#include "game/combat/pickups/PickupSpawn.h"

#include "engine/physics/Collider.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Character.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(PickupSpawn)
REGISTER(GoldRot)

// Attracted pickups fly to this point, relative to the hero's position.
static constexpr Vec3 flightGoalOffset{0, 0.5f, 0};

// ---- Setup ------------------------------------------------------------------------------------------
void PickupSpawn::onCreate() {
  // The effect moves and collects the pickup through this reference, so it must be set before an
  // effect is shown.
  coinShapeEffect.pickupSpawn = this;
  originalScale_ = object().localScale();
}
void PickupSpawn::onEnable() {
  startMagnet = false;
  canBeMagnet = true;
  HasHit = false;
  speed = 10;
  velocity = 0;
  auto hero = PlayerControl::Instance();
  character = hero ? hero->character : nullptr;
}
// Attraction and collection disable the collider, and `DestroySelf` disables the component. A
// reused pickup needs both again to be touched or attracted.
void PickupSpawn::Init() {
  if (auto collider = get<Collider>()) collider->setEnabled(true);
  setEnabled(true);
  coinShapeEffect.Reset();
  object().setLocalScale(originalScale_);  // the scale may have been changed while the pickup was part of a pattern
  isAbsorb = false;
  playerTransform = nullptr;
}

void PickupSpawn::SetParabolaAttribute(SpawnGroupEffectType type, float startSpeed, float height, float time,
                                       float shift, float forward) {
  effectType = type;
  this->startSpeed = startSpeed;
  this->height = height;
  this->time = time;
  this->shift = shift;
  this->forward = forward;
  isShowEffect = type != SpawnGroupEffectType::原地生成;
  auto& self = object();
  if (type == SpawnGroupEffectType::抛物线) {
    self.setPosition(self.position() + self.up() * height + self.forward() * forward + self.right() * shift);
    // Solves -height = startSpeed * time + gravity * time² / 2 for gravity, so that the path ends
    // `height` below its start. With height 4, speed 2 and time 1, gravity is -12, and 2 - 6 = -4.
    gravity = time > 0 ? (-height - startSpeed * time) * 2 / (time * time) : 0;
  } else if (type == SpawnGroupEffectType::匀速下落) {
    self.setPosition(self.position() + self.up() * height);
  }
}

// ---- The magnet -------------------------------------------------------------------------------------
void PickupSpawn::onFrame() {
  // While a pattern effect is active, the magnet is ignored, so the two can't both move the
  // pickup.
  if (coinShapeEffect.Logic()) return;
  startMagnet ? flyToHero() : checkMagnet();
}

void PickupSpawn::checkMagnet() {
  if (!character) return;
  if (character->isMagnet && canBeMagnet) {
    if (!playerTransform) playerTransform = PickupEffects::magnetTarget();
    if (attractIfInRange(playerTransform)) {
      canBeMagnet = false;
      return;
    }
  } else {
    // Forgets the target when the magnet ends, so that the next magnet looks up whether the hero
    // or the pet attracts.
    playerTransform = nullptr;
  }
  // Also reached when a magnet is active but its centre is too far away.
  if (isAbsorb) attractIfInRange(&character->object());
}

bool PickupSpawn::attractIfInRange(Ref<SceneObject> centre) {
  Vec3 way = centre->position() - object().position();
  // Compares squares to avoid a square root: with a range of 25, the limit is 625, and a pickup
  // exactly at the limit isn't attracted.
  if (way.lengthSquared() >= autoAbsortDistance * autoAbsortDistance) return false;
  distance = way.length();
  moveDirect = (way + flightGoalOffset).normalized();
  speed = 60;
  startMagnet = true;
  // From here on, the remaining distance decides when the pickup arrives, so a touch on the way
  // must not collect it early.
  if (auto collider = get<Collider>()) collider->setEnabled(false);
  return true;
}

void PickupSpawn::flyToHero() {
  if (!character) return;
  speed = smoothDamp(speed, 250, velocity, 0.5f, Time::delta);
  distance -= Time::delta * speed;
  Vec3 goal = character->object().position() + flightGoalOffset;
  moveDirect = (goal - object().position()).normalized();
  // Places the pickup `distance` away from the hero's current position. As `distance` shrinks by
  // the pickup's speed alone, the hero can't outrun it.
  object().setPosition(goal - moveDirect * distance);
  if (distance < 1) OnContackPlayer();
}

// ---- Collecting -------------------------------------------------------------------------------------
void PickupSpawn::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag != "Player" || HasHit) return;
  playerTransform = &other->object();
  OnContackPlayer();
}

void PickupSpawn::OnContackPlayer() {
  if (HasHit) return;
  HasHit = true;
  startMagnet = canBeMagnet = false;
  if (auto collider = get<Collider>()) collider->setEnabled(false);
  PickupEffects::PlayCoin();
  AddPickupData();
  DestroySelf();
}

void PickupSpawn::AddPickupData() {
  PickupEffects::PlayCoin();
  auto run = GameControl::Instance();
  auto goal = run && run->isLevelMode ? LevelModelManager::Instance() : nullptr;
  for (auto& data : pickupDatas) {
    // The goal counts the credited amount, so doubled coins count double.
    int worth = data.Credit();
    if (goal) goal->CompareTarget(LevelType::GetPickup, spawnID, worth);
  }
}

void PickupSpawn::DestroySelf() {
  // Clears the target before the pickup is released, so that a reused one doesn't keep it. If
  // nothing had attracted or touched the pickup, as after a pattern flight, the effect follows the
  // hero.
  auto follower = std::exchange(playerTransform, nullptr);
  if (!follower && character) follower = &character->object();
  PickupEffects::Show(particle, object().position(), object().rotation(), follower);
  setEnabled(false);
  PickupEffects::release(object());
}

// ---- CoinShapeEffect --------------------------------------------------------------------------------
void CoinShapeEffect::ShowCoinShapeEffect(MoveType moveType, float delay, float speed, float totalTime, Vec3 position,
                                          Quat rotation, Vec3 localPos) {
  this->moveType = moveType;
  this->delay = delay;
  this->totalTime = totalTime;
  this->position = position;
  this->rotation = rotation;
  this->localPos = localPos;
  flySpeed = speed;
  curTime = startTime = 0;
  showShapeEffect = isStartEffect = true;
  curLocalPos = {};
  // With constant acceleration from or to zero, the average speed is half the highest. For a
  // length of 3 and 0.2 seconds, the pace is 30 and the acceleration 150, which covers 0.5 * 150 *
  // 0.04 = 3.
  float pace = totalTime > 0 ? 2 * localPos.length() / totalTime : 0;  // the highest speed, which is twice the average
  if (moveType == MoveType::减速) startSpeed = pace, acceleration = totalTime > 0 ? -pace / totalTime : 0;
  if (moveType == MoveType::加速) startSpeed = 0, acceleration = totalTime > 0 ? pace / totalTime : 0;
}

bool CoinShapeEffect::Logic() {
  if (!showShapeEffect) return false;
  auto& thing = pickupSpawn->object();
  // The phases follow each other: move into the pattern, stay for `delay` seconds, then fly. The
  // result stays true until `Reset`, even after the pickup is collected.
  if (isStartEffect)
    spread(thing);
  else if (curTime < delay)
    curTime += Time::delta;
  else
    fly(thing);
  return true;
}

void CoinShapeEffect::spread(SceneObject& thing) {
  // Cuts the last step short, so that a long frame doesn't carry the pickup past its place.
  float step = std::min(Time::delta, totalTime - curTime);
  if (moveType == MoveType::匀速) {
    if (totalTime > 0) curLocalPos += localPos * (step / totalTime);
  } else {
    curLocalPos += localPos.normalized() * (step * startSpeed + 0.5f * acceleration * step * step);
    startSpeed += step * acceleration;
  }
  curTime += Time::delta;
  if (curTime >= totalTime) {
    curTime = 0;
    isStartEffect = false;
    // Sets the exact end position, which removes rounding errors and also covers a `totalTime` of
    // 0, where no step is made.
    curLocalPos = localPos;
  }
  thing.setPosition(position + rotation * curLocalPos);
}

void CoinShapeEffect::fly(SceneObject& thing) {
  auto hero = PlayerControl::Instance();
  if (!hero) return;
  startTime += Time::delta * flySpeed;
  Vec3 goal = hero->object().position() + hero->object().up();
  // The fraction grows each frame and applies to the distance still left, so the pickup speeds up.
  // With `flySpeed` 1 and frames of 0.02 seconds, it covers 2%, then 4%, then 6% of the rest.
  thing.setPosition(lerp(thing.position(), goal, startTime));
  if (distance(thing.position(), goal) < 1) pickupSpawn->OnContackPlayer();
}

// ---- GoldRot ----------------------------------------------------------------------------------------
void GoldRot::ReSet(Vec3 direction) {
  axis = direction;
  speed = Speed;
}
void GoldRot::onFrame() {
  speed += Acc;
  // With `speed` at 210, a frame of 0.02 seconds turns the object by 8.4 degrees.
  object().rotate(axis * (Time::delta * speed * 2));
}
void GoldRot::onBecameVisible() {
  // Undoes the disabling in `onBecameInvisible`; the rotation starts again at `Speed` instead of
  // keeping the speed it had built up.
  setEnabled(true);
  speed = Speed;
}

}  // namespace game
