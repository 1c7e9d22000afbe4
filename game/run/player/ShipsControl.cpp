#include "game/run/player/ShipsControl.h"

#include "engine/core/Random.h"
#include "engine/data/Templates.h"
#include "engine/motion/Animator.h"
#include "engine/picture/Renderer.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/companions/PetModelController.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/combat/weapons/FirePointUpdateEvent.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/DriverModelController.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(ShipsControl)

void ShipsControl::onCreate() {
  instance = this;
  healthy = object().getInChildren<Healthy>(true);
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &ShipsControl::onItemUpgrade});
}
void ShipsControl::onDestroy() {
  GameEventDispatcher::removeListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &ShipsControl::onItemUpgrade});
}
void ShipsControl::Init(OnPlayerInitCallback onPlayerInit) {
  onPlayerInitCallback = std::move(onPlayerInit);
  PetContainerTrans = PetContainer;
  InitContainer();
  if (healthy) healthy->Init();
}
void ShipsControl::InitContainer() {
  startRoutine(CreatePlayer());
  petId = GameDataManager::getCurrentPetIndex();
  CreatePet();
}

// ---- Models --------------------------------------------------------------------------------------------
static void attach(Ref<SceneObject> model, Ref<SceneObject> parent, Vec3 at = {}) {
  model->setParent(parent);
  model->setLocalPosition(at);
  model->setLocalRotation(Quat::identity);
  model->setLocalScale(Vec3::one);
}

// Replaces the hero or mech. If the template doesn't exist, keeps the old model and returns false.
bool ShipsControl::changeModel(const std::string& path, int roleIndex) {
  auto model = spawn(path, Vec3::zero, Quat::identity);
  if (!model) return false;
  auto before = playerModelCtrl;
  if (before) before->CancelSkill();
  if (playerObj) destroy(playerObj);
  playerObj = model;
  attach(playerObj, PlayerContainer);
  playerModelCtrl = playerObj->get<PlayerModelController>();
  if (playerModelCtrl) setUpModel(roleIndex);
  if (playerModelCtrl && before) playerModelCtrl->copyShootingState(*before);
  if (healthy) findRenderers();
  return true;
}
void ShipsControl::setUpModel(int roleIndex) {
  playerModelCtrl->Init(characterCtrl, false);
  playerModelCtrl->roleIndex = roleIndex;
  playerModelCtrl->CheckWeapon();
  if (isDriver) playerModelCtrl->startDriver();
  if (auto figure = playerModelCtrl->aniControl->animator)  // scales the shadow and shields to match the model
    PlayerControl::Instance()->aura->setLocalScale(figure->object().localScale());
  if (auto petsPlace = PlayerControl::Instance()->petOffsetTrans)
    petsPlace->setParent(playerObj, true);
  else
    CreatePetOffsetPos();
  changePlayerPos_Y();
}
bool ShipsControl::isOnAirShip() const { return AirShip && AirShip->parent() == DriverContainer; }
void ShipsControl::changePlayerPos_Y() {
  constexpr float platformHeight = 0.4f;
  float floor = PlayerControl::Instance()->isOnPlatform() ? platformHeight : 0;
  if (playerObj) playerObj->setLocalPosition({0, isOnAirShip() ? airShipHeight : floor, 0});
  if (DriverContainer) DriverContainer->setLocalPosition({0, floor, 0});
}
void ShipsControl::findRenderers() {
  healthy->renders.clear();
  for (auto& r : object().getAllInChildren<MeshRenderer>(true)) healthy->renders.push_back(r);
}

// ---- The hero ------------------------------------------------------------------------------------------
void ShipsControl::CallRole() { startRoutine(CreatePlayer()); }

Routine ShipsControl::CreatePlayer() {
  playerId = GameDataManager::getCurrentRoleIndex();
  auto level = LevelModelManager::Instance();
  // When the mech changes back into the hero, the shoot mode stays as it is.
  if (!playerObj && level && ModelLevelManager::instance())
    PlayerControl::Instance()->isShootMode = level->GetStartShootMode();
  changeModel("Players/Player_" + std::to_string(playerId + 1), playerId);
  co_await seconds(1);
  if (auto callback = std::exchange(onPlayerInitCallback, nullptr)) callback();
}

void ShipsControl::onItemUpgrade(Ref<Object>, const GameEvent& event) {
  if (int(static_cast<const ItemUpgradeEvent&>(event).itemId) == GameDataManager::getCurrentRoleId())
    UpgradeRoleInGame();
}
void ShipsControl::UpgradeRoleInGame() {
  GameEventDispatcher::dispatcherEvent(this, FirePointUpdateEvent());
  if (!healthy || healthy->isDie) return;  // a dead hero gets his health back when he is revived
  healthy->ResetHealth();
  if (KVUIInterface::instance) KVUIInterface::instance->fillHearts();
}

// ---- The mech ------------------------------------------------------------------------------------------
static std::string mechName() { return "Mech" + std::to_string(GameDataManager::getCurrentRoleIndex() + 1); }

void ShipsControl::CallMech() { startRoutine(CreateMech()); }

Routine ShipsControl::CreateMech() {
  std::string name = mechName();
  if (playerObj && playerObj->name == name) {
    if (playerModelCtrl) playerModelCtrl->PlayOpenAni(Random::range(0, 2));
    co_return;
  }
  float length = CameraFollow::Instance ? CameraFollow::Instance->PlayCallMechCameraMove() : 0;
  if (!changeModel("Mechs/" + name, GameDataManager::getCurrentRoleIndex())) co_return;
  playerObj->name = name;
  hasCalledMech = true;
  mechLeft = MechTime;
  if (playerModelCtrl) playerModelCtrl->PlayOpenAni(Random::range(0, 2));
  co_await seconds(length);
  co_await seconds(1);
}

void ShipsControl::onFrame() {
  if (mechLeft <= 0 || !Master::IsGameRun()) return;
  mechLeft -= Time::delta;
  if (mechLeft <= 0) ChangeMechToRole();
}

void ShipsControl::ChangeMechToRole() {
  if (!playerObj || playerObj->name != mechName()) return;
  if (changeEffect) destroy(world.copy(changeEffect, playerObj->position(), Quat::identity, PlayerContainer), 0.5);
  startRoutine(CreatePlayer());
}

// ---- The pet -------------------------------------------------------------------------------------------
void ShipsControl::CreatePetOffsetPos() {
  auto player = PlayerControl::Instance();
  if (!PetContainer || !playerObj || !player) return;
  auto place = SceneObject::create("宠物位置辅助点");
  place->setPosition(PetContainer->position());
  place->setRotation(PetContainer->rotation());
  place->setParent(playerObj);
  player->petOffsetTrans = place;
}

void ShipsControl::CreatePet() {
  petId = GameDataManager::getCurrentPetIndex();
  isHavePet = false;
  if (petId < 0) return;
  if (Pet) destroy(Pet);
  auto models = PetModelManager::SharedPetModelManager();
  Pet = models ? models->GetPetModel(petId, ModelType::GAME) : nullptr;
  petModelCtrl = Pet ? Pet->get<PetModelController>() : nullptr;
  GameDataManager::setVal(G_DataType::Pet_ID, Pet ? petId : -1);
  if (!Pet) return;
  attach(Pet, PetContainer);
  if (petModelCtrl) {
    petModelCtrl->setPetId(petId);
    petModelCtrl->init(characterCtrl);
    petModelCtrl->playPetRollAroundPlayer();
  }
  isHavePet = true;
}

// ---- The ride ------------------------------------------------------------------------------------------
static std::string rideTemplatePath(int id) { return "Players/Driver/Driver_" + std::to_string(id); }

void ShipsControl::startRide() {
  VelkarLog::Log("ShipsControl startRide!");
  isDriver = true;
  if (Driver) destroy(Driver);
  Driver = spawn(rideTemplatePath(1));
  driverModelCtrl = Driver ? Driver->get<DriverModelController>() : nullptr;
  if (Driver) attach(Driver, DriverContainer);
  VelkarLog::Log("driverModelCtrl :", driverModelCtrl);
  if (driverModelCtrl) driverModelCtrl->init(characterCtrl);
  if (PetContainer) {
    tempPetConPos = PetContainer->localPosition();
    PetContainer->setLocalPosition(tempPetConPos + Vec3::up);
  }
  if (playerModelCtrl) playerModelCtrl->startDriver();
}
void ShipsControl::endRide() {
  if (!std::exchange(isDriver, false)) return;
  if (playerModelCtrl) playerModelCtrl->endDriver();
  if (PetContainer) PetContainer->setLocalPosition(tempPetConPos);
  if (Driver) destroy(Driver);
  driverModelCtrl = nullptr;
}

// ---- The airship ---------------------------------------------------------------------------------------
void ShipsControl::StartRideAirShip() {
  auto player = PlayerControl::Instance();
  auto attack = player->attackCtrl;
  auto ship = spawn(rideTemplatePath(attack ? attack->driverId : 1));
  if (ship) {
    if (AirShip && playerObj && playerObj->isSelfOrDescendantOf(*AirShip)) attach(playerObj, PlayerContainer);
    if (AirShip) destroy(AirShip);
    AirShip = ship;
    attach(AirShip, PlayerContainer, AirShip->position());
    AirShip->setParent(nullptr);  // the airship stays in place until the hero boards it
    if (auto emitter = AirShip->get<BulletEmitter>()) {
      if (attack) attack->EnableWeapon(emitter);
      startRoutine(DriveAirShip());
    } else {
      RunKeeper::release(attack);  // normally, `DriveAirShip` ends the pause
    }
  }
  player->EnableInput = false;
  player->character->trackId = 0;
  player->characterState->SetSpeedImmediate(0);
}

Routine ShipsControl::DriveAirShip() {
  if (playerModelCtrl) playerModelCtrl->startDriveAirShip();
  characterCtrl->character->isRide = true;
  co_await seconds(0.7);
  AirShip->setParent(DriverContainer);
  if (playerObj) attach(playerObj, AirShip, {0, airShipHeight, 0});
  co_await seconds(1);
  RunKeeper::release(PlayerAttackCtrl::Instance);  // ends the pause that `ShowSummonButton` began
  if (KVUIInterface::instance) KVUIInterface::instance->SetIsShowCross(true);
}

}  // namespace game
