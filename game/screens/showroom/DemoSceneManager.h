// The stage behind the menu's screens: heroes, weapons and pets on a podium that can be turned.
//
//   if (auto& stage = DemoSceneManager::instance) stage->SetChoiceWeapon(weaponId, 0);
//
// It goes with each run and comes anew with the menu, and screens are made before it is there: always ask for `instance`,
// never keep it.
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

// ---- What the stage tells the screens ------------------------------------------------------------
struct RoleOnStageEvent : GameEvent {  // a hero has come in, 0.2 s after he was chosen, and shows himself
  static constexpr const char* Tag = "RoleOnStageEvent";
  explicit RoleOnStageEvent(Ref<UIAnimatorControl> role) : GameEvent(Tag), role(role) {}
  Ref<UIAnimatorControl> role;  // may do so again after its LoopSelectInterval
};
struct PetOnStageEvent : GameEvent {  // within the call that chose it
  static constexpr const char* Tag = "PetOnStageEvent";
  explicit PetOnStageEvent(Ref<PetAnimsCtrl> pet) : GameEvent(Tag), pet(pet) {}
  Ref<PetAnimsCtrl> pet;  // none: its model isn't there
};
struct StageBottomEvent : GameEvent {  // `BottAni` has ended
  static constexpr const char* Tag = "StageBottomEvent";
  StageBottomEvent() : GameEvent(Tag) {}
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

  // ---- What is looked at; ids are items. The next hero may be chosen after 0.6 s ----
  void SetChoiceRole(int role, bool isWithWings);
  void SetChoiceWeapon(int weapon, int effectState);  // its sparks: 0 on, 1 off, 2 by turns
  void SetChoicePet(int pet);
  void SetChoiceDevice(int device);
  void SetIsNextModel(bool isNext) { isNextModel = isNext; }  // from which side the next hero comes
  void LookRole();
  void LookWeapon();
  void LookPet();
  void LookDevice();  // nothing: who asks puts a device on `deviceGiftPos`
  void ShowRoleAni();
  void ShowRoleIdle(int role);  // at once, and without showing himself
  void ClearPos();              // no hero and no weapon

  // ---- Effects and views ----
  void ShowRoleUpgrade(int role);
  void ShowWeaponUpgrde();
  void ShowDeviceUpgrade();
  void ShowBaseUpEffect();
  void ShowBuyMode() { slideTo(0); }
  void ShowUpgradeModel() { slideTo(-34); }
  void ToggleCameraAni(bool isShowFightUI, bool useAni);  // the view for the fight value, or the menu's
  void ShowScCamera();
  void HideScCamera();
  void OnBottAniEnd();
  void ShowShaderAni() {}
  void CameraMoveLeft() {}
  void CameraMoveRight() {}

  // ---- Turning: only what rests can be turned ----
  bool canRotateModel() const;
  bool canRotatePet() const;
  void rotateModel(bool clockwise);                   // by a tenth of a circle
  void rotateAlways(bool clockwise);                  // until `isRotateAlways` is cleared
  void rotatePet(bool clockwise);                     // until `isRotatePet` is cleared
  void rotateModelAuto(bool clockwise, float speed);  // ever slower, from so many degrees a sixtieth
  void RotateModel(float length);                     // with podium, at once

  void StartGame();  // the highest open level, without any further screen

  // ---- Its parts ----
  Ref<Camera> scCamera;
  Ref<SceneObject> playerPos, weaponPos, petPos, deviceGiftPos;  // where things stand
  Ref<SceneObject> modelPos;                                     // what holds these places
  Ref<SceneObject> upgradeParObj;
  float roleRotateSpeed = 2;  // degrees a sixtieth of a second, as all speeds here
  Ref<SceneObject> BaseEffect;
  std::vector<Ref<SimpleTweenAni>> CameraAnis;  // forward: to the view for the fight value
  Ref<PreviewBox> PrevBox;
  Ref<SimpleTweenAni> BottAni;

  // ---- What stands there ----
  int roleId = 100, lastRoleId = -1, weaponId = 850, petId = 31, deviceId = 300;
  Ref<SceneObject> weaponModel;
  bool isNextModel = true;
  Ref<SceneObject> playerModel, lastPlayer;  // the shown hero; the newest one, until he has taken over
  Ref<UIAnimatorControl> playerAni, lastPlayerAni;
  bool showWingsUI = false;
  Ref<PetAnimsCtrl> petAniCtr;
  int wEffectState = 0;
  Ref<UIWeaponModelController> wEffectCtr;

  // ---- How it turns ----
  float tempspeed = 0;
  bool isRotate = false;
  float autoSpeed = 0;
  bool autoClockwise = false, isAutoRotate = false;
  float decaySpeed = 20;  // less a second
  float targetY = 0;
  bool isRotateAlways = false, isRotatePet = false;

 private:
  void InitModelPos();
  void hideRole();
  void hideWeapon();
  void hidePet();
  void faceUs();
  void CreateRole();
  void NextPlayerIn();
  void DestroyPlayer1();
  bool addPlayer(int role);
  void enter();
  void onCount(Ref<Object>, const GameEvent&);  // arms the hero with a weapon that he has just got
  void CreateWeapon();
  Routine toggleWeaponEffect();
  void CreatePet();
  void slideTo(float x);
  float signedSpeed(bool clockwise) const { return clockwise ? roleRotateSpeed : -roleRotateSpeed; }
  void turnStep();
  void turnOn();
};

}  // namespace game
