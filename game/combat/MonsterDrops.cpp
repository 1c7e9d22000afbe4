/*
 * Takes items from the pools and flies them to the hero. CreateItems makes one real pickup for
 * each child of the figure, while DoDropItem makes a random number of items that give nothing.
 * Both start their flights as routines on the hero, not on the object that drops the items, and
 * each flight is steered relative to the hero's current place.
 */
#include "game/combat/MonsterDrops.h"

#include "engine/core/Random.h"
#include "game/combat/Pickups.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(EnemyLostItemGroup)
REGISTER(EnemyLostItemManager)
REGISTER(DropItems)

static Vec3 heroHeart(const PlayerControl& hero) { return hero.object().toWorld({0, 1, 0}); }

// ---- Figures of pickups -----------------------------------------------------------------------------
void EnemyLostItemGroup::CreateItems(Vec3 position, Quat rotation, DropType dropType, int id) {
  auto pools = SpawnManager::Instance();
  auto hero = PlayerControl::Instance();
  if (!pools || !hero) return;
  auto type = dropType == DropType::道具 ? SpawnType::道具 : SpawnType::收集物;
  for (auto& place : object().children()) {
    auto item = pools->GetSpawnObject(type, id);
    if (!item) return;
    item->setParent(nullptr);
    item->setPosition(position);
    item->setRotation(rotation);
    item->setActive(true);
    // Being taken turns a pickup's collider off, so a reused one needs Init to turn it on again.
    if (auto pickup = item->get<PickupSpawn>()) pickup->Init();
    hero->startRoutine(fly(item, holdTime, flySpeed, rotation * place->localPosition()));
  }
}

// Keeps up with the hero all the way: he would run past it.
Routine EnemyLostItemGroup::fly(Ref<SceneObject> item, float holdTime, float flySpeed, Vec3 spread) {
  constexpr float burstTime = 0.25f;
  Vec3 hero = heroHeart(*PlayerControl::Instance()), offset = item->position() - hero;
  for (float t = 0, home = 0; home < 1; co_await nextFrame()) {
    auto player = PlayerControl::Instance();
    // The collider is on during the flight, so the hero can touch and take the item before it
    // arrives.
    if (!item || !item->isActive() || !player) co_return;  // taken, or put away
    t += Time::delta;
    // With holdTime 0.5 and flySpeed 2, the way home starts after 0.75 seconds and takes another
    // 0.5.
    if (t > burstTime + holdTime) home = std::min(1.f, home + flySpeed * Time::delta);
    Vec3 place = offset + spread * std::min(1.f, t / burstTime);
    // Squaring makes the item start slowly: at home = 0.5, three quarters of the distance are
    // still left.
    item->setPosition(heroHeart(*player) + place * (1 - home * home));
  }
  // HasHit keeps an item that was touched on the way from being credited twice.
  if (auto pickup = item->get<PickupSpawn>(); pickup && !pickup->HasHit) pickup->OnContackPlayer();
}

// ---- Bursts that are only seen ----------------------------------------------------------------------
void DropItems::DoDropItem(Vec3 position) {
  auto pools = SpawnManager::Instance();
  auto hero = PlayerControl::Instance();
  if (!dropItemPrefab || !pools || !hero) return;
  // The upper bound is exclusive, hence the + 1: 3 and 7 give three to seven items.
  for (int left = Random::range(dropNumLow, dropNumHigh + 1); left > 0; --left) {
    auto item = pools->GetSpawnObjectByPrefab(dropItemPrefab, false);
    if (!item) return;
    item->setPosition(position);
    item->setActive(true);
    hero->startRoutine(fly(item));
  }
}
Routine DropItems::fly(Ref<SceneObject> item) {
  constexpr float seconds = 0.8f;
  Vec3 aside = Random::onSphere() * 2, offset = item->position() - heroHeart(*PlayerControl::Instance());
  for (float t = 0; t < seconds; co_await nextFrame()) {
    auto player = PlayerControl::Instance();
    if (!item || !player) co_return;
    t += Time::delta;
    float way = t / seconds;
    // The sideways part is 0 at both ends and full at half way (4 * 0.5 * 0.5 = 1), which bends
    // the path into an arc.
    item->setPosition(heroHeart(*player) + offset * (1 - way * way) + aside * (4 * way * (1 - way)));
  }
  SpawnManager::GiveBack(item);
}

}  // namespace game
