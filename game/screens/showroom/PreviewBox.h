// The showroom's second stage, which is rendered to textures that panels display. It demonstrates skills (texture
// Showroom/Views/Skill) and shows an item before and after an upgrade (textures Left and Right in the same folder).
//
//   if (auto box = previewBox()) box->ShowPet(petId);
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
  void onDisable() override { Reset(); }

  // ---- Demonstrations by item ID. They are repeated until the next one starts or `Reset` is called ----
  void ShowRole(int roleId);
  void ShowDevice(int deviceId);
  void ShowPet(int petId);
  void ShowWeapon(int weaponId);
  void Reset();  // ends the demonstration and turns off all cameras

  // ---- An item before and after an upgrade or, at the highest level, the item alone ----
  void CreatePet(int petId, bool isMax, int curEvoLevel);  // `curEvoLevel` is ignored; call `RefreshEvoState` next
  void RefreshEvoState(bool ismax, int curEvoLevel);       // updates the look of both pets
  void CreateWeapon(int weaponId, bool inImbue, bool isMaxState);
  void clearUIPos();

  // ---- Gifts ----
  void ShowWeaponGift();
  void ShowRobotGift();
  void ShowRobotGiftCamera() { setRobotCameraShown(true); }
  void HideRobotGiftCamera() { setRobotCameraShown(false); }

  // Turns on the cameras of the given type, or turns off all cameras if `visible` is false.
  void showScene(bool visible, cameraType type);
  void PlayNextTween3(Ref<SceneObject> target);  // pauses the object's tweens; not used by the game

  Ref<SceneObject> RolePos;
  Ref<Animator> CameraAniCtl;
  Ref<SceneObject> PetPos;
  Ref<SceneObject> UIShowCameraL, UWeaponPosL, UWeaponPos2L, UWeaponPosR, UWeaponPos2R, UIShowCameraR;
  std::vector<Ref<SceneObject>> UPetPosL, UPetPosR;  // parents of pets: [0] for most, [1] for pet 33, [2] for pet 34
  Ref<SceneObject> WeaponGiftPos, GiftPref, RobotGift;
  // Templates for the dummies that the skills hit. Each needs a UIObstacleCtr.
  Ref<SceneObject> ObstaclePref_pet, ObstaclePref_weapon, ObstaclePref_device;
  std::vector<Ref<SceneObject>> ObstaclePos;  // parents of the dummies

  bool loopAni = false;
  float loopTime = 8;  // seconds until the demonstration is repeated
  int prevId = 0;      // ID of the demonstrated item, minus 100 for heroes and minus 30 for pets
  Ref<UIAnimatorControl> roleAniCtr;
  Ref<PetAnimsCtrl> petAnisCtr;
  showType ctype{};
  Vec3 cameraDefaultPos;
  Ref<PetAnimsCtrl> petCtrL, petCtrR;

 private:
  void begin(showType, int id);
  void restartCameraAnimation();
  void play();
  void spawnRole(int roleId);
  void spawnDummies(Ref<SceneObject> dummy, int blood);
  void clearShots();
  Ref<PetAnimsCtrl> spawnPet(int petId, Ref<SceneObject> place);
  void spawnWeapon(int weaponId, Ref<SceneObject> place, bool isGlowing);
  void setRobotCameraShown(bool isShown);
};

}  // namespace game
