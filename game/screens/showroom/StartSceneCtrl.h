// The older start scene (Scenes/Start), where the heroes' older chooser shows them: in two rows on a quay while the camera
// goes from one to the next, else one after another on a boat.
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

  // ---- For the chooser; a role's index, 0 to 4, or for CreateRoles its item ----
  void SetMoveNext() { isLeftClick = false; }
  void SetMovePre() { isLeftClick = true; }
  void PlayPlayerChoice(int nowIndex, bool isNext);  // in the rows
  void PlaySingleSelect();
  void CreateRoles(int role);  // on the boat
  void UpdateBoatAndRoles(int role);
  bool IsHaveModel() const { return bool(player1); }

  // ---- Screens ----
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
  Ref<SceneObject> player1, player2;  // who stands on the boat, and who comes
  Ref<SceneObject> Pet, petPositionObj;
  Players playerCameraPosition;        // views
  Players PlayerArray1, PlayerArray2;  // the rows
  int roleIndex = 0;
  bool isCameraMove = false;
  Ref<SceneObject> posA;
  Ref<SceneObject> CGStartPrefab;  // the opening
  float durTime = 1;               // seconds until the next hero has taken over
  Ref<SceneObject> cameraBac;      // as wide as the screen
  Ref<UIAnimatorControl> anima1;   // of the newest hero on the boat
  Ref<SceneObject> levelRot, petCameraPosition;
  bool isLeftClick = false;  // the last step went to the role before

 private:
  void take(const Ref<SceneObject>& player);
  void PlayPlayer2Anima();
  void FinishSwap();
  void dressPet();
  void turnTo(Quat rotation) { sceneCamera->setLocalRotation(rotation); }
  const Ref<SceneObject>& roleCamera() const;
  Routine openChooser();
  Routine openMenu();
  int petId_ = 0;
};

}  // namespace game
