#include "game/combat/Pickups.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/spawn/ground/RainbowManger.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(PickupSpawn)
REGISTER(PropSpawn)

void PropSpawn::onEnable() {
  isTriggered = false;
  bool hasPet = propType == PropSpawnType::PetItem && GameDataManager::getVali(G_DataType::Pet_ID) >= 0;
  if (hasPet) object().setActive(false);
}

void PropSpawn::GetProp(Ref<CharacterControl> runner) {
  if (isTriggered) return;
  VelkarLog::Log("GetProp:", &object());
  isTriggered = true;
  Vec3 place = object().position();  // the pool moves it
  Quat turn = object().rotation();
  GameEventDispatcher::dispatcherEvent(this, CharacterGetPropEvent(runner, propType, duration));
  if (SpawnManager::instance)
    SpawnManager::instance->AddObjectToPool(&object());
  else
    object().setActive(false);
  if (propType == PropSpawnType::Flyer && RainbowManger::instance) RainbowManger::instance->EnterRainbowRoad();
  if (particle) destroy(world.copy(particle, place, turn), 1);
}

}  // namespace game
