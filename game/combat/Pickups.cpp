/*
 * Handles the taking of pickups and props. A pickup is taken by touching the player or by a direct
 * call to OnContackPlayer; it books its values and then leaves the road. A prop is taken through
 * GetProp, which announces the buff in an event instead of applying it here. Both carry a flag
 * against being taken twice, which onEnable resets so that pooled objects can be used again.
 */
#include "game/combat/Pickups.h"

#include "engine/physics/Collider.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/QualityManager.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/RainbowManger.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(PickupData)
REGISTER(PickupSpawn)
REGISTER(PropSpawn)

// ---- Pickups ----------------------------------------------------------------------------------------
void PickupSpawn::Init() {
  // onEnable resets HasHit but not the collider, so a pickup that was taken before can't be
  // touched until this has run.
  if (auto collider = get<Collider>()) collider->setEnabled(true);
}

void PickupSpawn::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag == "Player" && !HasHit) OnContackPlayer();
}

void PickupSpawn::OnContackPlayer() {
  // Set before anything else, so that a trigger and an arriving flight can't both credit the
  // pickup.
  HasHit = true;
  if (auto collider = get<Collider>()) collider->setEnabled(false);
  MusicManager::PlayOneShotGame("收集金币音效", false, 0);
  AddPickupData();
  auto hero = PlayerControl::Instance();
  if (particle && hero && !QualityManager::isLow)  // it goes along with him
    destroy(world.copy(particle, object().position(), object().rotation(), &hero->object()), 1);
  // An object that bears exactly its template's name goes back to the pool; one with another name
  // is hidden and destroyed.
  bool isPooled = object().name == templateName(object().name);
  if (isPooled) return SpawnManager::GiveBack(&object());
  object().setActive(false);
  destroy(Ref(&object()));
}

void PickupSpawn::AddPickupData() {
  auto run = GameControl::Instance();
  auto tutorial = TutorialManager::Instance();
  for (auto& data : pickupDatas) {
    GameDataManager::addVal(data.type, data.num);
    auto goal = run && run->isLevelMode ? LevelModelManager::Instance() : nullptr;
    // Only level mode has goals to compare with. Each entry of pickupDatas counts separately,
    // under the same spawnID.
    if (goal) goal->CompareTarget(LevelType::GetPickup, spawnID, data.num);
    // In the tutorial the points are still added to the player's data above, but the score of the
    // run stays as it is.
    if (data.type == PickUpType::积分 && !(tutorial && tutorial->IsTutorial))
      DynamicData::SetRunScore(DynamicData::RunScore() + float(data.num));
  }
}

// ---- Props ------------------------------------------------------------------------------------------
std::shared_ptr<PropSpawnInfo> PropSpawn::Serialize() const {
  auto info = std::make_shared<PropSpawnInfo>();
  info->localPosition = object().localPosition();
  info->localRotation = object().localRotation();
  info->localScale = object().localScale();
  info->spawnID = spawnID;
  info->duration = duration;
  info->showRate = showRate;
  // Without a sphere collider, the radius keeps its default of 1.
  if (auto ball = get<SphereCollider>()) info->colliderRadius = ball->radius;
  return info;
}

void PropSpawn::DeSerialize(const PropSpawnInfo& info) {
  object().setLocalPosition(info.localPosition);
  object().setLocalRotation(info.localRotation);
  object().setLocalScale(info.localScale);
  duration = info.duration;
  showRate = info.showRate;
  // A prop that is laid out anew can be taken again, even if it was taken in its earlier place.
  isTriggered = false;
  auto ball = get<SphereCollider>();
  if (!ball) return;
  ball->radius = info.colliderRadius;
  ball->onFieldsChanged();
}

void PropSpawn::onEnable() {
  isTriggered = false;
  // A Pet_ID of 0 or more means that the player already has a pet, so the pet item takes itself
  // off the road.
  bool hasPet = propType == PropSpawnType::PetItem && GameDataManager::getVali(G_DataType::Pet_ID) >= 0;
  if (hasPet) object().setActive(false);
}

void PropSpawn::GetProp(Ref<CharacterControl> runner) {
  if (isTriggered) return;
  VelkarLog::Log("GetProp:", &object());
  isTriggered = true;
  // Place and rotation are saved before GiveBack, because the effect is created only after it.
  Vec3 place = object().position();  // the pool moves it
  Quat turn = object().rotation();
  GameEventDispatcher::dispatcherEvent(this, CharacterGetPropEvent(runner, propType, duration));
  SpawnManager::GiveBack(&object());
  if (propType == PropSpawnType::Flyer && RainbowManger::instance) RainbowManger::instance->EnterRainbowRoad();
  if (particle) destroy(world.copy(particle, place, turn), 1);
}

}  // namespace game
