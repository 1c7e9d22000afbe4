// A second stage, which panels see as pictures: skills at work (Showroom/Views/Skill), and a thing before and after a
// change (Left and Right there). Reached as DemoSceneManager's PrevBox.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class PetAnimsCtrl;
class UIAnimatorControl;

ENUM(showType, device, pet, weapon, role)
ENUM(cameraType, showSkill, showUI)

class PreviewBox final : public Component {
 public:
  COMPONENT(PreviewBox, Component, RolePos, CameraAniCtl, PetPos, UIShowCameraL, UWeaponPosL, UWeaponPos2L, UWeaponPosR,
            UWeaponPos2R, UIShowCameraR, UPetPosL, UPetPosR, WeaponGiftPos, GiftPref, RobotGift, ObstaclePref_pet,
            ObstaclePref_weapon, ObstaclePref_device, ObstaclePos, loopAni, loopTime, prevId, roleAniCtr, petAnisCtr,
            ctype, cameraDefaultPos, petCtrL, petCtrR, showScene, ShowRole, ShowDevice, ShowPet, ShowWeapon, Reset,
            CreatePet, RefreshEvoState, CreateWeapon, clearUIPos, ShowWeaponGift, ShowRobotGift, ShowRobotGiftCamera,
            HideRobotGiftCamera, PlayNextTween3)
  void onCreate() override;
  void onFrame() override;
  void onDisable() override { Reset(); }  // with the stage

  // ---- A show that is repeated until another one begins, or Reset; ids are items ----
  void ShowRole(int roleId);
  void ShowDevice(int deviceId);
  void ShowPet(int petId);
  void ShowWeapon(int weaponId);
  void Reset();  // nothing is shown

  // ---- Before and after a change, or at its best alone ----
  void CreatePet(int petId, bool isMax, int curEvoLevel);
  void RefreshEvoState(bool ismax, int curEvoLevel);  // what both pets wear
  void CreateWeapon(int weaponId, bool inImbue, bool isMaxState);
  void clearUIPos();

  // ---- Gifts ----
  void ShowWeaponGift();
  void ShowRobotGift();
  void ShowRobotGiftCamera() { showRobotCamera(true); }
  void HideRobotGiftCamera() { showRobotCamera(false); }

  void showScene(bool visible, cameraType type);  // which cameras draw
  void PlayNextTween3(Ref<SceneObject> target);   // rests whatever moves it

  Ref<SceneObject> RolePos;
  Ref<Animator> CameraAniCtl;
  Ref<SceneObject> PetPos;
  Ref<SceneObject> UIShowCameraL, UWeaponPosL, UWeaponPos2L, UWeaponPosR, UWeaponPos2R, UIShowCameraR;
  std::vector<Ref<SceneObject>> UPetPosL, UPetPosR;  // most pets, 33, 34
  Ref<SceneObject> WeaponGiftPos, GiftPref, RobotGift;
  Ref<SceneObject> ObstaclePref_pet, ObstaclePref_weapon, ObstaclePref_device;  // dummies, with a UIObstacleCtr
  std::vector<Ref<SceneObject>> ObstaclePos;

  bool loopAni = false;
  float loopTime = 8;  // until it is repeated
  int prevId = 0;      // what is repeated: an animation's number, or an item
  Ref<UIAnimatorControl> roleAniCtr;
  Ref<PetAnimsCtrl> petAnisCtr;
  showType ctype{};
  Vec3 cameraDefaultPos;
  Ref<PetAnimsCtrl> petCtrL, petCtrR;

 private:
  void begin(showType, int id);
  void moveCamera();
  void play();
  void putRole(int roleId);
  void putDummies(Ref<SceneObject> dummy, int blood);
  void clearShots();
  Ref<PetAnimsCtrl> putPet(int petId, Ref<SceneObject> place);
  void putWeapon(int weaponId, Ref<SceneObject> place, bool isGlowing);
  void showRobotCamera(bool isShown);
};

}  // namespace game
