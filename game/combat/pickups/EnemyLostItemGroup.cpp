/*
 * Turns a monster's drop into pooled pickups, one for each child of the group. The children are
 * only markers: their local transforms give each pickup its place and turn in the pattern. Once
 * started, a pickup is moved by its own CoinShapeEffect, so the group has no part in the flight.
 * The editor functions swap the markers for other objects and keep their transforms.
 */
#include "game/combat/pickups/EnemyLostItemGroup.h"

#include "engine/core/Log.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(EnemyLostItemGroup)
REGISTER(EnemyLostItemManager)

void EnemyLostItemGroup::CreateItems(Vec3 position, Quat rotation, DropType dropType, int id) {
  auto pools = SpawnManager::Instance();
  if (dropType != DropType::收集物 || !pools) return;
  for (auto& place : object().children()) {
    auto item = pools->GetSpawnObject(SpawnType::收集物, id);
    auto pickup = item ? item->get<PickupSpawn>() : nullptr;
    if (!pickup) return Log::warning(object().name + ": pickup " + std::to_string(id) + " not found");
    item->setParent(nullptr);
    item->setPosition(position);
    item->setRotation(rotation * place->localRotation());
    item->setActive(true);
    // `Init` restores the original scale and clears any pattern effect, so the scale and the
    // effect must be set after it.
    pickup->Init();
    item->setLocalScale(Vec3::one * ModelSize);
    pickup->coinShapeEffect.ShowCoinShapeEffect(moveType, delay, speed, totalTime, position, rotation,
                                                place->localPosition());
  }
}

// ---- For the level editor ---------------------------------------------------------------------------
template <class Make> static void replaceChildren(SceneObject& figure, Make make) {
  for (auto& old : figure.children()) {
    // The replacement is made first, because it takes its transform from the old child. If `make`
    // returns null, the remaining children stay unchanged.
    Ref<SceneObject> made = make();
    if (!made) return;
    made->setParent(&figure);
    made->setLocalPosition(old->localPosition());
    made->setLocalRotation(old->localRotation());
    made->setLocalScale(old->localScale());
    destroyNow(old);
  }
}
void EnemyLostItemGroup::ShowItems() {
  auto pools = SpawnManager::Instance();
  auto coin = pools && !pools->pickups.empty() ? pools->pickups.front() : nullptr;
  if (!coin) return;
  replaceChildren(object(), [&] {
    auto made = copy(coin);
    made->name = coin->name;
    return made;
  });
}
void EnemyLostItemGroup::HideItems() {
  replaceChildren(object(), [] { return SceneObject::create("point"); });
}

}  // namespace game
