// The showroom: the stage behind the menu's screens, where heroes, weapons and pets are shown.
//
//   if (auto& stage = DemoSceneManager::instance) stage->SetChoiceWeapon(weaponId, 0);
//
// The stage is kept during a run, because some of the run's screens use it too. When the menu is loaded again, a new
// stage replaces it. `instance` is null if there is no stage, so check it before each use, and never store it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class Camera;
}

namespace game {

class PetAnimsCtrl;
class PreviewBox;
class SimpleTweenAni;
class UIAnimatorControl;
class UIWeaponModelController;

// ---- Events for the screens ----------------------------------------------------------------------
struct RoleOnStageEvent : GameEvent {  // sent when a hero enters, 0.2 seconds after he is chosen
  static constexpr const char* Tag = "RoleOnStageEvent";
  explicit RoleOnStageEvent(Ref<UIAnimatorControl> role) : GameEvent(Tag), role(role) {}
  Ref<UIAnimatorControl> role;  // the hero who enters
};
struct PetOnStageEvent : GameEvent {  // sent when a pet is chosen, before `SetChoicePet` returns
  static constexpr const char* Tag = "PetOnStageEvent";
  explicit PetOnStageEvent(Ref<PetAnimsCtrl> pet) : GameEvent(Tag), pet(pet) {}
  Ref<PetAnimsCtrl> pet;  // null if the pet's model isn't available
};
struct BottomAnimationEndEvent : GameEvent {  // sent when `BottAni` ends, so that RolesPanel shows its start button
  static constexpr const char* Tag = "BottomAnimationEndEvent";
  BottomAnimationEndEvent() : GameEvent(Tag) {}
};

class DemoSceneManager final : public Component {
 public:
  COMPONENT(DemoSceneManager, Component, scCamera, playerPos, weaponPos, petPos, deviceGiftPos, modelPos, upgradeParObj,
            roleRotateSpeed, BaseEffect, CameraAnis, PrevBox, BottAni, roleId, lastRoleId, weaponId, petId, deviceId,
            weaponModel, isNextModel, playerModel, playerAni, lastPlayer, lastPlayerAni, showWingsUI, petAniCtr,
            tempspeed, isRotate, autoSpeed, autoClockwise, isAutoRotate, decaySpeed, targetY, isRotateAlways,
            isRotatePet, wEffectState, wEffectCtr, SetChoiceRole, SetChoiceWeapon, SetChoicePet, SetChoiceDevice,
            SetIsNextModel, LookRole, LookWeapon, LookPet, LookDevice, ShowRoleAni, ShowRoleIdle, ClearPos,
            ShowRoleUpgrade, ShowWeaponUpgrde, ShowDeviceUpgrade, ShowBaseUpEffect, ShowBuyMode, ShowUpgradeModel,
            ToggleCameraAni, ShowScCamera, HideScCamera, OnBottAniEnd, canRotateModel, canRotatePet, rotateModel,
            rotateAlways, rotatePet, rotateModelAuto, RotateModel, StartGame, NextPlayerIn, DestroyPlayer1)
  static inline Ref<DemoSceneManager> instance;
  void onCreate() override;
  void onFrame() override;

  // ---- Choosing what the showroom shows, by item ID ----
  void SetChoiceRole(int role, bool isWithWings);     // the hero enters after 0.2 seconds
  void SetChoiceWeapon(int weapon, int effectState);  // `effectState`: particles on (0), off (1) or alternating (2)
  void SetChoicePet(int pet);
  void SetChoiceDevice(int device);
  void SetIsNextModel(bool isNext) { isNextModel = isNext; }  // sets the side from which the next hero enters
  void LookRole();
  void LookWeapon();
  void LookPet();
  void LookDevice();  // clears the showroom
  void ShowRoleAni();
  void ShowRoleIdle(int role);  // shows a hero immediately, without his entrance animation; not used by the game
  void ClearPos();              // removes the hero and the weapon

  // ---- Effects and views ----
  void ShowRoleUpgrade(int role);
  void ShowWeaponUpgrde();
  void ShowDeviceUpgrade();
  void ShowBaseUpEffect();
  void ShowBuyMode() { slideTo(0); }
  void ShowUpgradeModel() { slideTo(-34); }
  void ToggleCameraAni(bool isShowFightUI, bool useAni);  // moves the camera for UIFightValuePanel, or moves it back
  void ShowScCamera();
  void HideScCamera();
  void OnBottAniEnd();
  void ShowShaderAni() {}
  void CameraMoveLeft() {}
  void CameraMoveRight() {}

  // ---- Rotation ----
  bool canRotateModel() const;                        // whether the hero is visible and playing his idle animation
  bool canRotatePet() const;                          // whether the pet is playing its idle animation
  void faceCamera();                                  // turns the hero to the front and stops his rotation
  void rotateModel(bool clockwise);                   // rotates by 36 degrees
  void rotateAlways(bool clockwise);                  // rotates until `isRotateAlways` is cleared
  void rotatePet(bool clockwise);                     // rotates until `isRotatePet` is cleared
  void rotateModelAuto(bool clockwise, float speed);  // starts at `speed` and slows to a stop
  void RotateModel(float length);                     // rotates all models immediately; not used by the game

  void StartGame();  // starts a run of the highest unlocked level; not used by the game

  // ---- Parts of the showroom ----
  Ref<Camera> scCamera;
  Ref<SceneObject> playerPos, weaponPos, petPos, deviceGiftPos;  // parents of the models
  Ref<SceneObject> modelPos;                                     // parent of the objects above
  Ref<SceneObject> upgradeParObj;
  float roleRotateSpeed = 2;  // degrees per 1/60 second, like `tempspeed` and `autoSpeed`
  Ref<SceneObject> BaseEffect;
  // Playing these tweens forward moves the camera to where UIFightValuePanel needs it.
  std::vector<Ref<SimpleTweenAni>> CameraAnis;
  Ref<PreviewBox> PrevBox;
  Ref<SimpleTweenAni> BottAni;

  // ---- What is shown now ----
  int roleId = 100, lastRoleId = -1, weaponId = 850, petId = 31, deviceId = 300;
  Ref<SceneObject> weaponModel;
  bool isNextModel = true;
  Ref<SceneObject> playerModel;  // the current hero; updated shortly after a new one enters
  Ref<SceneObject> lastPlayer;   // the last hero to enter
  Ref<UIAnimatorControl> playerAni, lastPlayerAni;
  bool showWingsUI = false;
  Ref<PetAnimsCtrl> petAniCtr;
  int wEffectState = 0;
  Ref<UIWeaponModelController> wEffectCtr;

  // ---- State of the rotation ----
  float tempspeed = 0;
  bool isRotate = false;
  float autoSpeed = 0;
  bool autoClockwise = false, isAutoRotate = false;
  float decaySpeed = 20;  // how much `autoSpeed` decreases per second
  float targetY = 0;
  bool isRotateAlways = false, isRotatePet = false;

 private:
  void InitModelPos();
  void hideRole();
  void hideWeapon();
  void hidePet();
  void CreateRole();
  void NextPlayerIn();
  void DestroyPlayer1();
  bool addPlayer(int role);
  void enter();
  void onItemCountEvent(Ref<Object>, const GameEvent&);  // shows or hides the hero's weapon when it is bought or lost
  void CreateWeapon();
  Routine toggleWeaponEffect();
  void CreatePet();
  void slideTo(float x);
  float signedSpeed(bool clockwise) const { return clockwise ? roleRotateSpeed : -roleRotateSpeed; }
  void turnToTarget();
  void coastToStop();
};

}  // namespace game
