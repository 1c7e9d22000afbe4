/*
 * Flies a drop to the hero or his pet and credits its rewards on arrival. `onEnable` resets the
 * state of a reused drop and measures the flight; the first frame with a target then fixes the
 * direction, and later frames move the drop. The flight is driven by `distance`, which counts down
 * to `destroyDis`, and not by collisions. After arrival, `HasHit` stops all further movement until
 * the drop is enabled again.
 */
#include "game/combat/pickups/MonsterDropSpawn.h"

#include "engine/core/Random.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(MonsterDropSpawn)

void MonsterDropSpawn::onEnable() {
  startMagnet = false;
  canBeMagnet = true;
  HasHit = false;
  velocity = 0;
  speed = startSpeed;
  // With `showRatex` at 0.3, a random value of 0.2 lets the drop appear, and 0.5 sends it straight
  // back.
  if (Random::value() > showRatex) return PickupEffects::release(object());
  playerTransform = PickupEffects::magnetTarget();  // look it up again, because a reused drop may have an old target
  if (!playerTransform) return;
  Vec3 place = object().position(), goal = playerTransform->position();
  maxDistance = engine::distance(place, goal);
  startX = place.x;
  startY = place.y;
  yOffset = goal.y - place.y;
}

void MonsterDropSpawn::onFrame() {
  if (HasHit) return;
  if (!playerTransform) playerTransform = PickupEffects::magnetTarget();
  if (playerTransform) startMagnet ? fly() : start();
}

// The direction is fixed here for the whole flight. `fly` subtracts it from the target's current
// position, so the drop still follows a moving target.
void MonsterDropSpawn::start() {
  startMagnet = true;
  canBeMagnet = false;
  Vec3 way = playerTransform->position() - object().position();
  distance = way.length();
  moveDirect = way.normalized();
}

void MonsterDropSpawn::fly() {
  constexpr float rise = 10;
  // Fraction of the flight completed: with 5 of 20 units remaining, it is 0.75. A flight of length
  // zero counts as complete, which avoids a division by zero.
  float done = maxDistance > 0 ? 1 - distance / maxDistance : 1;
  speed = smoothDamp(speed, maxSpeed, velocity, 0.5f, Time::delta);
  distance -= Time::delta * speed;
  tempPos = playerTransform->position() - moveDirect * distance;
  // Replaces the height from the line above with an arc. It begins at `startY`, ends at `startY +
  // yOffset`, and the second sine adds the full `rise` halfway. With `startY` 0 and `yOffset` 2,
  // the halfway height is about 1.4 + 10 = 11.4. Since `yOffset` was measured at the start, only x
  // and z follow the target.
  tempPos.y = startY + yOffset * std::sin(done * pi / 2) + rise * std::sin(done * pi);
  object().setPosition(tempPos);
  if (distance < destroyDis) arrive();
}

void MonsterDropSpawn::arrive() {
  startMagnet = canBeMagnet = false;
  HasHit = true;
  PickupEffects::PlayCoin();
  credit();
  PickupEffects::Show(particle, object().position(), object().rotation(), std::exchange(playerTransform, nullptr));
  PickupEffects::release(object());
}

// ---- Rewards ----------------------------------------------------------------------------------------
void MonsterDropSpawn::credit() {
  constexpr int box = 5;
  PickupEffects::PlayCoin();
  if (spawnID == box && UIManager::instance)
    UIManager::instance->CallPanelFunction(PanelNames::GameRun(), "PlayBoxAni");
  // Skips the first reward if the screen has taken it over, so that it isn't credited twice.
  for (size_t i = tryPlayBiscuitAnimation() ? 1 : 0; i < pickupDatas.size(); ++i) pickupDatas[i].Credit();
}

// If this drop is a biscuit, asks the run screen to play an animation for it. Returns true if the screen does so; the
// screen must then credit the first reward. At present, it has no such animation.
bool MonsterDropSpawn::tryPlayBiscuitAnimation() const {
  bool isBiscuit = spawnID >= 2 && spawnID <= 4 && !pickupDatas.empty();
  auto panel = isBiscuit && UIManager::instance ? UIManager::instance->GetPanel(PanelNames::GameRun()) : nullptr;
  if (!panel) return false;
  // Maps `spawnID` 4 to 1 and keeps 2 and 3. For `spawnID` 4, a type with the value 2 and `num` 5,
  // the message is "1_2_5".
  int kind = spawnID == 4 ? 1 : spawnID;
  auto& first = pickupDatas.front();
  std::string message = std::to_string(kind) + "_" + std::to_string(int(first.type)) + "_" + std::to_string(first.num);
  bool isHandled = panel->send("PlayBingGanAni", message, Need::None);
  panel->send("ShowGold50", Ref<SceneObject>(&object()), Need::None);
  return isHandled;
}

}  // namespace game
