/*
 * Saves and restores the layout values of a prop and handles its collection. `isTriggered` guards
 * `GetProp`: collecting sets it, while `onEnable` and `DeSerialize` clear it, so that a pooled
 * prop can be collected again. `GetProp` announces the pickup by event, gives the prop back and
 * then works only with values saved beforehand or fields of the component.
 */
#include "game/combat/pickups/PropSpawn.h"

#include "engine/physics/Collider.h"
#include "game/combat/pickups/PickupData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/movement/CharacterControl.h"
#include "game/spawn/ground/RainbowManger.h"

namespace game {

REGISTER(PropSpawn)

std::shared_ptr<PropSpawnInfo> PropSpawn::Serialize() const {
  auto info = std::make_shared<PropSpawnInfo>();
  info->localPosition = object().localPosition();
  info->localRotation = object().localRotation();
  info->localScale = object().localScale();
  info->spawnID = spawnID;
  info->duration = duration;
  info->showRate = showRate;
  // Without a sphere collider, `colliderRadius` keeps its default, and `DeSerialize` likewise
  // leaves the radius alone.
  if (auto ball = get<SphereCollider>()) info->colliderRadius = ball->radius;
  return info;
}

void PropSpawn::DeSerialize(const PropSpawnInfo& info) {
  object().setLocalPosition(info.localPosition);
  object().setLocalRotation(info.localRotation);
  object().setLocalScale(info.localScale);
  duration = info.duration;
  showRate = info.showRate;
  isTriggered = false;
  auto ball = get<SphereCollider>();
  if (!ball) return;
  ball->radius = info.colliderRadius;
  ball->onFieldsChanged();
}

void PropSpawn::onEnable() {
  isTriggered = false;
  // A pet item hides itself as soon as it is enabled if the stored pet ID is 0 or higher.
  bool isRedundantPet = propType == PropSpawnType::PetItem && GameDataManager::getVali(G_DataType::Pet_ID) >= 0;
  if (isRedundantPet) object().setActive(false);
}

void PropSpawn::GetProp(Ref<CharacterControl> runner) {
  if (isTriggered) return;
  VelkarLog::Log("GetProp:", &object());
  // Set before the event is sent, so that a listener that calls `GetProp` again has no effect.
  isTriggered = true;
  Vec3 place = object().position();  // saved before the prop is returned to its pool
  Quat turn = object().rotation();
  GameEventDispatcher::dispatcherEvent(this, CharacterGetPropEvent(runner, propType, duration));
  PickupEffects::release(object());
  // A null runner counts as the hero here.
  bool shouldEnterRainbowRoad = propType == PropSpawnType::Flyer && (!runner || runner->IsPlayer());
  if (shouldEnterRainbowRoad && RainbowManger::instance) RainbowManger::instance->EnterRainbowRoad();
  // The effect is a separate copy, so it doesn't disappear together with the prop.
  if (particle) destroy(world.copy(particle, place, turn), 1);
}

}  // namespace game
