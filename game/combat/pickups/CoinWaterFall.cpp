#include "game/combat/pickups/CoinWaterFall.h"

#include "engine/core/Random.h"
#include "game/combat/pickups/PickupSpawn.h"
#include "game/common/log/VelkarLog.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(CoinWaterFall)
REGISTER(LeftOnRoad)

static void placeOnNextRoadPiece(Ref<SceneObject> thing, Ref<SceneObject> place) {
  auto road = GroundManager::Instance();
  auto next = road && road->curGround ? road->curGround->nextGround : nullptr;
  if (!thing || !place) return;
  thing->setParent(next ? &next->object() : nullptr);
  thing->setPosition(place->position());
  thing->setRotation(place->rotation());
  thing->setActive(true);
  thing->getOrAdd<LeftOnRoad>();
  if (auto pickup = thing->get<PickupSpawn>()) pickup->Init();
}

void CoinWaterFall::Init() {
  createTimer = lastTime = 0;
  CreateManagent();
}

void CoinWaterFall::CreateManagent() {
  VelkarLog::Log("CreateManagent");
  auto pools = SpawnManager::Instance();
  for (auto& place : magnetPos)
    if (pools && magnetPrefab) placeOnNextRoadPiece(pools->GetSpawnObjectByPrefab(magnetPrefab, false), place);
}

void CoinWaterFall::CreateCoinPrefab() {
  if (coinPrefabs.empty() || !createPos) return;
  auto chosen = coinPrefabs[size_t(Random::range(0, int(coinPrefabs.size())))];
  if (chosen) placeOnNextRoadPiece(copy(chosen), createPos);
}

void CoinWaterFall::onFrame() {
  if (createTimer == 0)
    lastTime = 0;
  else if (createTimer >= lifeTime)
    destroy(Ref(&object()));
  if (createTimer > lastTime + createSnapTime) {
    lastTime = createTimer;
    CreateCoinPrefab();
  }
  createTimer += Time::delta;
}

void LeftOnRoad::onDisable() {
  bool isTaken = !object().isSelfActive();
  isTaken ? destroy(Ref(this)) : callLater("leave", 0);  // the road piece is being deactivated
}
void LeftOnRoad::leave() {
  if (!object().isActive()) PickupEffects::release(object());
  destroy(Ref(this));
}

}  // namespace game
