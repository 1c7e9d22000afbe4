#include "game/screens/showroom/PreviewBox.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Camera.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/pets/SkillShow.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(PreviewBox)

constexpr int firstHeroId = 100;

void PreviewBox::onCreate() {
  showScene(false, cameraType::showSkill);
  cameraDefaultPos = CameraAniCtl->object().localPosition();
}
void PreviewBox::showScene(bool visible, cameraType type) {
  CameraAniCtl->object().setActive(visible && type == cameraType::showSkill);
  for (auto& side : {UIShowCameraL, UIShowCameraR}) side->setActive(visible && type == cameraType::showUI);
  if (!visible) RobotGift->setActive(false);
}

// ---- Demonstrations ------------------------------------------------------------------------------
void PreviewBox::begin(showType type, int id) {
  Reset();
  ctype = type;
  prevId = id;
  // Heroes face the camera unless they are demonstrating a skill.
  RolePos->setLocalEulerAngles({0, type == showType::role ? 150.f : 0, 0});
  showScene(true, cameraType::showSkill);
  CameraAniCtl->setInt("CameraMoveType", int(type));
  restartCameraAnimation();
}
void PreviewBox::restartCameraAnimation() {
  CameraAniCtl->object().setLocalPosition(cameraDefaultPos);
  CameraAniCtl->setTrigger("CameraMove");
}
void PreviewBox::spawnRole(int roleId) {
  UI_TransformExtension::DeleteAllChild(RolePos);
  auto model = RoleManager::instance().GetRoleModelWithWeapon(roleId);
  roleAniCtr = model ? UI_TransformExtension::AddChild(RolePos, model)->get<UIAnimatorControl>() : nullptr;
}
void PreviewBox::ShowRole(int roleId) {
  begin(showType::role, roleId - firstHeroId);
  spawnRole(roleId);
  play();
}
void PreviewBox::ShowDevice(int deviceId) {
  int number = deviceId - DeviceManager::DeviceStartId;
  begin(showType::device, deviceId);
  CameraAniCtl->setInt("RoleIndex", number);
  spawnRole(firstHeroId + number);
  play();
}
void PreviewBox::ShowPet(int petId) {
  constexpr int idOffset = 30;
  begin(showType::pet, petId - idOffset);
  petAnisCtr = spawnPet(petId, PetPos);
  play();
}
void PreviewBox::ShowWeapon(int weaponId) {
  begin(showType::weapon, weaponId);
  play();
}
void PreviewBox::onFrame() {
  if (!loopAni || (loopTime -= Time::delta) > 0) return;
  restartCameraAnimation();
  clearShots();
  if (ctype == showType::role && roleAniCtr) roleAniCtr->HideRoleParticle();
  play();
}

void PreviewBox::play() {
  // Each demonstration of a weapon uses a new model of its hero.
  if (ctype == showType::weapon) spawnRole(firstHeroId + prevId - EquipManagerV2::EquipStartId);
  loopAni = ctype == showType::pet ? bool(petAnisCtr) : bool(roleAniCtr);
  if (!loopAni) return;
  switch (ctype) {
    case showType::role:
      loopTime = roleAniCtr->LoopSelectInterval;
      return roleAniCtr->PlaySelect(prevId, true, true, true);
    case showType::device:
      spawnDummies(ObstaclePref_device, roleAniCtr->HitBlood_device);
      loopTime = roleAniCtr->DeviceLoopTime;
      return roleAniCtr->PlayDeviceSkill(prevId, nullptr);
    case showType::pet:
      spawnDummies(ObstaclePref_pet, petAnisCtr->HitBlood);
      loopTime = petAnisCtr->LoopSkillTime;
      return petAnisCtr->PlaySkill(prevId, nullptr);
    case showType::weapon:
      spawnDummies(ObstaclePref_weapon, roleAniCtr->HitBlood_weapon);
      loopTime = roleAniCtr->WeaponLoopTime;
      roleAniCtr->EquipWeapon(true);
      roleAniCtr->PlaySelect(prevId - EquipManagerV2::EquipStartId, true, true, false);
      return roleAniCtr->PlayPlayerWeaponSkillAni(nullptr);
  }
}
void PreviewBox::spawnDummies(Ref<SceneObject> dummy, int blood) {
  for (auto& place : ObstaclePos) {
    UI_TransformExtension::DeleteAllChild(place);
    if (!dummy) continue;
    auto target = UI_TransformExtension::AddChild(place, dummy)->getInChildren<UIObstacleCtr>();
    if (target) target->init(blood);
  }
}
void PreviewBox::clearShots() {
  if (ctype == showType::pet && petAnisCtr) petAnisCtr->ResetAllSkillCtr();
  if (ctype == showType::device && roleAniCtr) roleAniCtr->ResetDeviceSkillCtr();
  if (ctype == showType::weapon && roleAniCtr) roleAniCtr->ResetWeaponSkillCtr();
}
void PreviewBox::Reset() {
  CameraAniCtl->setInt("CameraMoveType", -1);
  restartCameraAnimation();
  showScene(false, cameraType::showSkill);
  UI_TransformExtension::DeleteAllChild(RolePos);
  UI_TransformExtension::DeleteAllChild(PetPos);
  for (auto& place : ObstaclePos) UI_TransformExtension::DeleteAllChild(place);
  loopAni = false;
  clearShots();
}

// ---- Before and after an upgrade -----------------------------------------------------------------
void PreviewBox::clearUIPos() {
  for (auto& place : {UWeaponPosL, UWeaponPos2L, UWeaponPosR, UWeaponPos2R})
    UI_TransformExtension::DeleteAllChild(place);
  for (auto& place : UPetPosL) UI_TransformExtension::DeleteAllChild(place);
  for (auto& place : UPetPosR) UI_TransformExtension::DeleteAllChild(place);
}
Ref<PetAnimsCtrl> PreviewBox::spawnPet(int petId, Ref<SceneObject> place) {
  auto model = PetModelManager::SharedPetModelManager()->GetPetModel(petId, ModelType::UI);
  if (!model) return nullptr;
  UI_TransformExtension::SetParentAndInit(model, place);
  UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
  return model->get<PetAnimsCtrl>();
}
void PreviewBox::CreatePet(int petId, bool isMax, int /*curEvoLevel*/) {
  constexpr int animatedPet = 36;  // only this pet is animated in the left picture (before the upgrade)
  size_t slot = petId == 34 ? 2 : petId == 33 ? 1 : 0;
  showScene(true, cameraType::showUI);
  clearUIPos();
  petCtrL = isMax ? nullptr : spawnPet(petId, UPetPosL.at(slot));
  petCtrR = spawnPet(petId, UPetPosR.at(slot));
  if (!petCtrL) return;
  if (petId == animatedPet) return petCtrL->PlayStay(petId);
  if (auto& animator = petCtrL->petAnimator) animator->setEnabled(false);
}
void PreviewBox::RefreshEvoState(bool ismax, int curEvoLevel) {
  using enum PetEvoQuality;
  bool isFirst = !ismax && curEvoLevel == 1, isSecond = !ismax && curEvoLevel == 2;
  if (petCtrL && !ismax) petCtrL->ShowEvoPart(isFirst ? B : isSecond ? A : S);
  if (petCtrR) petCtrR->ShowEvoPart(isFirst ? A : S);
}
void PreviewBox::CreateWeapon(int weaponId, bool inImbue, bool isMaxState) {
  constexpr int longWeapon = 856;  // has to be further away from the camera
  bool isLong = weaponId == longWeapon;
  showScene(true, cameraType::showUI);
  clearUIPos();
  if (!isMaxState) spawnWeapon(weaponId, isLong ? UWeaponPos2L : UWeaponPosL, false);
  spawnWeapon(weaponId, isLong ? UWeaponPos2R : UWeaponPosR, inImbue);
}
void PreviewBox::spawnWeapon(int weaponId, Ref<SceneObject> place, bool isGlowing) {
  auto model = EquipManagerV2::instance->GetEquipModel(weaponId, place);
  if (!model) return;
  UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
  if (auto sparks = model->get<UIWeaponModelController>()) sparks->SetPars(isGlowing);
}

// ---- Gifts ---------------------------------------------------------------------------------------
void PreviewBox::ShowWeaponGift() { UI_TransformExtension::AddChild(WeaponGiftPos, GiftPref); }
void PreviewBox::ShowRobotGift() { RobotGift->setActive(true); }
void PreviewBox::setRobotCameraShown(bool isShown) {
  if (auto camera = RobotGift->getInChildren<Camera>(true)) camera->setEnabled(isShown);
}
void PreviewBox::PlayNextTween3(Ref<SceneObject> target) { tween::pause(target); }

}  // namespace game
