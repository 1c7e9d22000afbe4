// Makes and replaces what the player consists of in a run: the hero or his mech, the pet, the ride, the air ship.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class CharacterControl;
class DriverModelController;
class Healthy;
class PetModelController;
class PlayerModelController;

class ShipsControl final : public Component {
 public:
  using OnPlayerInitCallback = CallBack_Void;
  COMPONENT(ShipsControl, Component, healthy, playerObj, playerModelCtrl, PlayerContainer, Pet, petModelCtrl,
            PetContainer, PetContainerTrans, petId, Driver, driverModelCtrl, DriverContainer, isHavePet, isDriver,
            playerId, characterCtrl, changeEffect, AirShip, airShipHeight, CallRole, CallMech, ChangeMechToRole,
            CreatePet, CreatePetOffsetPos, changePlayerPos_Y, startRide, endRide, StartRideAirShip, UpgradeRoleInGame,
            CreatePlayer, CreateMech, MechTime, mechLeft, hasCalledMech)
  static inline Ref<ShipsControl> instance;
  void onCreate() override;
  void onFrame() override;  // the mech goes when its time is over
  void onDestroy() override;

  void Init(OnPlayerInitCallback onPlayerInit);  // called once the hero is ready
  void InitContainer();
  void CallRole();
  void CallMech();
  void ChangeMechToRole();
  Routine CreatePlayer();
  Routine CreateMech();
  void UpgradeRoleInGame();  // the hearts and shots of his new level

  void CreatePet();           // the selected one, anew
  void CreatePetOffsetPos();  // the place by the hero's model that the pet keeps to

  void startRide();
  void endRide();
  void StartRideAirShip();
  bool isAboard() const;     // of the air ship
  void changePlayerPos_Y();  // puts him and his ride onto what carries them

  Ref<Healthy> healthy;
  Ref<SceneObject> playerObj;  // the hero or the mech
  Ref<PlayerModelController> playerModelCtrl;
  Ref<SceneObject> PlayerContainer;
  Ref<SceneObject> Pet;
  Ref<PetModelController> petModelCtrl;
  Ref<SceneObject> PetContainer;
  Ref<SceneObject> PetContainerTrans;  // moved along by the player's runner
  int petId = -1;
  Ref<SceneObject> Driver;  // the ride
  Ref<DriverModelController> driverModelCtrl;
  Ref<SceneObject> DriverContainer;
  bool isHavePet = false, isDriver = false;
  float MechTime = 20, mechLeft = 0;  // seconds of the run
  bool hasCalledMech = false;         // once a run
  int playerId = -1;                  // the role index of the last hero made
  OnPlayerInitCallback onPlayerInitCallback;
  Ref<CharacterControl> characterCtrl;
  Ref<SceneObject> changeEffect;  // where the mech turns back
  Vec3 tempPetConPos;             // of the pet's container, before the ride
  Ref<SceneObject> AirShip;
  float airShipHeight = 1.5f;  // of the hero above it

 private:
  void onItemUpgrade(Ref<Object> sender, const GameEvent&);
  bool changeModel(const std::string& path, int roleIndex);
  void dressModel(int roleIndex);
  void findRenders();  // of what blinks when the hero is invincible
  Routine DriveAirShip();
};

}  // namespace game
