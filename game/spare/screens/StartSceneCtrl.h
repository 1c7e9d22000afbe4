// The older start scene (Scenes/Start), which shows the heroes behind RolesUI. If `isCameraMove` is true, the heroes
// stand on a quay in two rows, which are shown one at a time. Otherwise, only the chosen hero is shown, on a boat.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class UIAnimatorControl;

class StartSceneCtrl final : public Component {
 public:
  COMPONENT(StartSceneCtrl, Component, sceneCamera, Boat, player1, player2, Pet, playerCameraPosition, PlayerArray1,
            PlayerArray2, roleIndex, isCameraMove, posA, CGStartPrefab, durTime, cameraBac, anima1, petPositionObj,
            levelRot, petCameraPosition, isLeftClick, SetMoveNext, SetMovePre, PlayPlayerChoice, PlaySingleSelect,
            CreateRoles, UpdateBoatAndRoles, ZoomIn, BackZoomIn, ZoomOut, GoNowPlayer, LookOnPet, LookLevelScene,
            BackFromLevelScene, LookTobinFromPet, CreatePet, (SetArrayActive, engine::overload<void()>), IsHaveModel,
            LookRide, LookTobinFromRide, LookPet, LookRoleScene, CreateBoat, Initialize, MoveTo, RotateTo,
            PlayPlayer2Anima, FinishSwap, dressPet)
  using Players = std::vector<Ref<SceneObject>>;
  void onEnable() override;
  void onStart() override;

  // ---- Choosing a hero. Heroes are numbered from 0 to 4; a `role` may also be an item ID ----
  void SetMoveNext() { isLeftClick = false; }
  void SetMovePre() { isLeftClick = true; }
  void PlayPlayerChoice(int nowIndex, bool isNext);  // selects a hero on the quay
  void PlaySingleSelect();
  void CreateRoles(int role);  // replaces the hero on the boat
  void UpdateBoatAndRoles(int role);
  bool IsHaveModel() const { return bool(player1); }

  // ---- Opening other screens ----
  void ZoomIn();
  void BackZoomIn();
  void ZoomOut();

  // ---- The camera ----
  void GoNowPlayer(int id);
  Vec3 GetRoleCameraPosition() const { return roleCamera()->localPosition(); }
  Quat GetRoleCameraRotation() const { return roleCamera()->localRotation(); }
  void LookOnPet() { turnTo(petCameraPosition->localRotation()); }
  void LookLevelScene() { turnTo(levelRot->localRotation()); }
  void BackFromLevelScene() { turnTo(GetRoleCameraRotation()); }
  void LookTobinFromPet();

  void CreatePet(int id);
  void SetArrayActive(const Players&, bool isActive);
  void SetArrayActive();
  void PlayArrayAnim(const Players&);
  void PlayChoiceAnim(Ref<SceneObject> player);

  void LookRide() {}
  void LookTobinFromRide() {}
  void LookPet() {}
  void LookRoleScene() {}
  void CreateBoat() {}
  void Initialize() {}
  void MoveTo() {}
  void RotateTo() {}

  Ref<SceneObject> sceneCamera, Boat;
  Ref<SceneObject> player1;  // the hero on the boat
  Ref<SceneObject> player2;  // the hero who is about to replace `player1`; null if there is none
  Ref<SceneObject> Pet, petPositionObj;
  Players playerCameraPosition;        // camera positions; only the first is used if `isCameraMove` is false
  Players PlayerArray1, PlayerArray2;  // the two rows of heroes
  int roleIndex = 0;
  bool isCameraMove = false;
  Ref<SceneObject> posA;
  Ref<SceneObject> CGStartPrefab;  // not used by the game
  float durTime = 1;               // seconds from the next hero's entrance until the previous one is removed
  Ref<SceneObject> cameraBac;      // background, scaled to the width of the screen
  Ref<UIAnimatorControl> anima1;   // controls the most recently animated hero on the boat
  Ref<SceneObject> levelRot, petCameraPosition;
  bool isLeftClick = false;  // true if the player has switched to the previous hero, false for the next one

 private:
  void setActiveHero(const Ref<SceneObject>& player);
  void PlayPlayer2Anima();
  void FinishSwap();
  void dressPet();
  void turnTo(Quat rotation) { sceneCamera->setLocalRotation(rotation); }
  const Ref<SceneObject>& roleCamera() const;
  Routine openHeroScreen();
  Routine openMenu();
  int petId_ = 0;
};

}  // namespace game
