// Creates and replaces the models that belong to the player during a run: the hero or his mech, the pet, the ride and
// the airship.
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
  void onFrame() override;  // changes the mech back into the hero when its time is up
  void onDestroy() override;

  void Init(OnPlayerInitCallback onPlayerInit);  // calls `onPlayerInit` one second after creating the hero
  void InitContainer();
  void CallRole();
  void CallMech();
  void ChangeMechToRole();
  Routine CreatePlayer();
  Routine CreateMech();
  void UpgradeRoleInGame();  // restores full health and reloads the shots' properties, for example after a role upgrade

  void CreatePet();           // replaces the current pet with the selected one, if any
  void CreatePetOffsetPos();  // creates the point near the hero's model that the pet follows

  void startRide();
  void endRide();
  void StartRideAirShip();
  bool isOnAirShip() const;  // whether the hero is on board the airship
  void changePlayerPos_Y();  // puts the hero and his ride at the height of the road, the platform or the airship

  Ref<Healthy> healthy;
  Ref<SceneObject> playerObj;  // the hero or the mech
  Ref<PlayerModelController> playerModelCtrl;
  Ref<SceneObject> PlayerContainer;
  Ref<SceneObject> Pet;
  Ref<PetModelController> petModelCtrl;
  Ref<SceneObject> PetContainer;
  Ref<SceneObject> PetContainerTrans;  // moved by PlayerControl during the run
  int petId = -1;
  Ref<SceneObject> Driver;  // the scooter that the hero can ride
  Ref<DriverModelController> driverModelCtrl;
  Ref<SceneObject> DriverContainer;
  bool isHavePet = false, isDriver = false;
  float MechTime = 20;         // how many seconds the mech stays
  float mechLeft = 0;          // seconds until the mech leaves
  bool hasCalledMech = false;  // whether the mech has been summoned in this run; the player can do this only once
  int playerId = -1;           // role index of the current hero
  OnPlayerInitCallback onPlayerInitCallback;
  Ref<CharacterControl> characterCtrl;
  Ref<SceneObject> changeEffect;  // effect that is shown when the mech changes back into the hero
  Vec3 tempPetConPos;             // local position of the pet's container before the ride
  Ref<SceneObject> AirShip;
  float airShipHeight = 1.5f;  // height of the hero above the airship's origin

 private:
  void onItemUpgrade(Ref<Object> sender, const GameEvent&);
  bool changeModel(const std::string& path, int roleIndex);
  void setUpModel(int roleIndex);
  void findRenderers();  // updates `Healthy::renders`
  Routine DriveAirShip();
};

}  // namespace game
