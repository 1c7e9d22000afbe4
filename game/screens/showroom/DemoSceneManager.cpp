#include "game/screens/showroom/DemoSceneManager.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(DemoSceneManager)

constexpr Vec3 facingCamera{0, 180, 0};
static int animationIdFor(int role) { return role - 100; }

void DemoSceneManager::onCreate() {
  instance = this;
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &DemoSceneManager::onItemCountEvent});
}

// ---- Choosing what the showroom shows ------------------------------------------------------------
void DemoSceneManager::SetChoiceRole(int role, bool isWithWings) {
  roleId = role;
  showWingsUI = isWithWings;
  LookRole();
}
void DemoSceneManager::SetChoiceWeapon(int weapon, int effectState) {
  weaponId = weapon;
  wEffectState = effectState;
  LookWeapon();
}
void DemoSceneManager::SetChoicePet(int pet) {
  petId = pet;
  LookPet();
}
void DemoSceneManager::SetChoiceDevice(int device) {
  deviceId = device;
  LookDevice();
}
void DemoSceneManager::LookRole() {
  hideWeapon();
  hidePet();
  InitModelPos();
  CreateRole();
  lastRoleId = roleId;
}
void DemoSceneManager::LookWeapon() {
  hideRole();
  hidePet();
  CreateWeapon();
  InitModelPos();
}
void DemoSceneManager::LookPet() {
  hideRole();
  hideWeapon();
  CreatePet();
}
void DemoSceneManager::LookDevice() {
  hideRole();
  hideWeapon();
  hidePet();
}
void DemoSceneManager::InitModelPos() { modelPos->setLocalRotation(Quat::identity); }
void DemoSceneManager::hideWeapon() {
  if (weaponModel) weaponModel->setActive(false);
}
void DemoSceneManager::hidePet() { UI_TransformExtension::DeleteAllChild(petPos); }
void DemoSceneManager::hideRole() {
  cancelCalls("NextPlayerIn");  // otherwise, the chosen hero would still enter
  if (playerAni) playerAni->HideWeaponParticle();
  if (playerModel) playerModel->setActive(false);
  if (lastPlayer) lastPlayer->setActive(false);
}
void DemoSceneManager::ClearPos() {
  UI_TransformExtension::DeleteAllChild(playerPos);
  UI_TransformExtension::DeleteAllChild(weaponPos);
}

// ---- Heroes --------------------------------------------------------------------------------------
void DemoSceneManager::faceCamera() {
  isRotate = isAutoRotate = false;
  playerPos->setLocalEulerAngles(facingCamera);
}
void DemoSceneManager::CreateRole() {
  faceCamera();
  if (isCallPending("DestroyPlayer1")) DestroyPlayer1();  // the previous hero is still entering
  cancelCalls("DestroyPlayer1");
  cancelCalls("NextPlayerIn");
  for (auto& hero : playerPos->children()) hero == playerModel ? hero->setActive(false) : destroy(hero);
  callLater("NextPlayerIn", 0.2);
}
void DemoSceneManager::NextPlayerIn() {
  if (!addPlayer(roleId)) return;
  GameEventDispatcher::dispatcherEvent(this, RoleOnStageEvent(lastPlayerAni));
  enter();
  callLater("DestroyPlayer1", 0.4);
}
bool DemoSceneManager::addPlayer(int role) {
  auto model = RoleManager::instance().GetRoleModelWithWeapon(role);
  if (!model) return false;
  lastPlayer = UI_TransformExtension::AddChild(playerPos, model);
  UI_TransformExtension::SetRecursivelyLayer(lastPlayer, Layer::UI);
  lastPlayerAni = lastPlayer->get<UIAnimatorControl>();
  return bool(lastPlayerAni);
}
void DemoSceneManager::enter() {
  int animation = animationIdFor(roleId);
  auto& role = *lastPlayerAni;
  bool hasWeapon = isOwned(EquipManagerV2::GetEquipidByRole(roleId)),
       hasWings = isOwned(WingsManager::GetWingsIdByRole(roleId));
  if (showWingsUI) role.HideOpenParticle();
  if (showWingsUI || (hasWings && !hasWeapon)) return role.PlayWingSelect(animation, true, true);
  if (!hasWeapon) return role.PlaySelect(animation, isNextModel, true, true);
  if (hasWings) role.PlayWingSelect(animation, false, false);
  role.EquipWeapon(true);
  role.PlaySelect(animation, isNextModel, true, false);
}
void DemoSceneManager::onItemCountEvent(Ref<Object>, const GameEvent& event) {
  int weapon = EquipManagerV2::GetEquipidByRole(roleId);
  if (int(static_cast<const ItemCountChangeEvent&>(event).itemId) != weapon || !lastPlayerAni || showWingsUI) return;
  lastPlayerAni->HideWeaponParticle();  // also hides the hero's own particles
  isOwned(weapon) ? lastPlayerAni->EquipWeapon(true) : lastPlayerAni->UnloadWeapon();
}
void DemoSceneManager::DestroyPlayer1() {
  if (!lastPlayer) return;
  if (playerModel && playerModel != lastPlayer) destroy(playerModel);
  playerModel = lastPlayer;
  playerAni = lastPlayerAni;
}
void DemoSceneManager::ShowRoleAni() {
  if (!playerModel || !playerAni) return CreateRole();
  playerModel->setActive(true);
  if (isOwned(EquipManagerV2::GetEquipidByRole(roleId))) playerAni->EquipWeapon(true);
  playerAni->PlaySelect(animationIdFor(roleId), isNextModel, true, true);
}
void DemoSceneManager::ShowRoleIdle(int role) {
  cancelCalls("NextPlayerIn");
  UI_TransformExtension::DeleteAllChild(playerPos);
  faceCamera();
  if (addPlayer(role)) lastPlayerAni->PlayIdle(role);
}

// ---- Weapons and pets ----------------------------------------------------------------------------
void DemoSceneManager::CreateWeapon() {
  VelkarLog::Log("CreateWeapon");
  if (weaponModel) destroy(weaponModel);
  stopRoutine("toggleWeaponEffect");
  auto& weapons = EquipManagerV2::instance;
  weaponModel = weapons->GetEquipModel(weaponId, weaponPos);
  if (!weaponModel) return;
  UI_TransformExtension::SetRecursivelyLayer(weaponModel, Layer::UI);
  wEffectCtr = weaponModel->get<UIWeaponModelController>();
  if (!wEffectCtr) return;
  if (wEffectState == 2) startRoutine(toggleWeaponEffect());
  if (wEffectState == 0 || wEffectState == 1) wEffectCtr->SetPars(wEffectState == 0);
  auto weapon = weapons->GetEquipAttribute(weaponId);
  bool isFirstStage = weapon && weapon->m_EvoLevel == 1;
  wEffectCtr->ShowEvoState(isFirstStage ? WeaponEvoQuality::B : WeaponEvoQuality::S);
}
Routine DemoSceneManager::toggleWeaponEffect() {
  for (bool isShown = true; wEffectCtr; isShown = !isShown) {
    wEffectCtr->SetPars(isShown);
    co_await seconds(3.5);
  }
}
void DemoSceneManager::CreatePet() {
  hidePet();
  auto model = PetModelManager::SharedPetModelManager()->GetPetModel(petId, ModelType::UI);
  petAniCtr = model ? model->get<PetAnimsCtrl>() : nullptr;
  if (model) UI_TransformExtension::SetParentAndInit(model, petPos);
  GameEventDispatcher::dispatcherEvent(this, PetOnStageEvent(petAniCtr));
  if (petAniCtr) petAniCtr->PlayUISelect(petId, true);
}

// ---- Effects and views ---------------------------------------------------------------------------
void DemoSceneManager::ShowRoleUpgrade(int role) {
  if (playerAni) playerAni->PlayUpgrade(role);
}
void DemoSceneManager::ShowWeaponUpgrde() {
  if (weaponModel) ShowDeviceUpgrade();
}
void DemoSceneManager::ShowDeviceUpgrade() {
  constexpr double effectDuration = 2;
  if (!upgradeParObj) return;
  auto sparks = world.copy(upgradeParObj, Vec3::zero, Quat::identity);
  sparks->setParent(&object());  // objects in the showroom keep moving while a run is paused
  destroy(sparks, effectDuration);
}
void DemoSceneManager::ShowBaseUpEffect() {
  BaseEffect->setActive(false);
  BaseEffect->setActive(true);
}
void DemoSceneManager::slideTo(float x) {
  tween::kill(modelPos);
  Vec3 place = modelPos->localPosition();
  tween::localPosition(modelPos, {x, place.y, place.z}, 0.8f)->setUnscaled();
}
void DemoSceneManager::ToggleCameraAni(bool isShowFightUI, bool useAni) {
  for (auto& ani : CameraAnis) {
    if (!ani) continue;
    if (useAni) {
      isShowFightUI ? ani->PlayForward() : ani->PlayReverse();
    } else {
      ani->StopAni();
      ani->object().setLocalPosition(isShowFightUI ? ani->to : ani->from);
    }
  }
}
void DemoSceneManager::ShowScCamera() { scCamera->setEnabled(true); }
void DemoSceneManager::HideScCamera() { scCamera->setEnabled(false); }
void DemoSceneManager::OnBottAniEnd() { GameEventDispatcher::dispatcherEvent(this, BottomAnimationEndEvent()); }

// ---- Rotation ------------------------------------------------------------------------------------
static bool isInState(const Ref<Animator>& animator, HashedName tag) {
  return animator && animator->current().hasTag(tag);
}
bool DemoSceneManager::canRotateModel() const {
  return lastPlayerAni && lastPlayer->isActive() && isInState(lastPlayerAni->animator, "UIRolesIdle");
}
bool DemoSceneManager::canRotatePet() const { return petAniCtr && isInState(petAniCtr->petAnimator, "UIPetIdle"); }

void DemoSceneManager::rotateModel(bool clockwise) {
  if (!canRotateModel()) return;
  tempspeed = signedSpeed(clockwise);
  float target = playerPos->localEulerAngles().y + (clockwise ? 36 : 324);
  targetY = std::fmod(std::round(target * 100) / 100, 360.f);  // rounded, because the current angle isn't exact
  isAutoRotate = false;
  autoSpeed = 0;
  isRotate = true;
}
void DemoSceneManager::rotateModelAuto(bool clockwise, float speed) {
  if (!canRotateModel()) return;
  autoSpeed = speed;
  autoClockwise = clockwise;
  isAutoRotate = true;
  isRotate = false;
}
void DemoSceneManager::rotateAlways(bool clockwise) {
  tempspeed = signedSpeed(clockwise);
  isRotate = false;
  isRotateAlways = true;
}
void DemoSceneManager::rotatePet(bool clockwise) {
  tempspeed = signedSpeed(clockwise);
  isRotatePet = true;
}
void DemoSceneManager::RotateModel(float length) { modelPos->rotate({0, roleRotateSpeed * length, 0}); }

// Returns the length of the frame in sixtieths of a second, the time unit of the rotation speeds.
static float framesAt60Fps() { return Time::delta * 60; }
void DemoSceneManager::onFrame() {
  if (isRotate) turnToTarget();
  if (isAutoRotate) coastToStop();
  float turned = tempspeed * framesAt60Fps();
  if (isRotateAlways && canRotateModel()) playerPos->rotate({0, turned, 0});
  if (isRotatePet && canRotatePet()) petPos->rotate({0, turned, 0});
}
void DemoSceneManager::turnToTarget() {
  float left = std::fabs(std::remainder(targetY - playerPos->localEulerAngles().y, 360.f));
  if (left > 1) return playerPos->rotate({0, std::clamp(tempspeed * framesAt60Fps(), -left, left), 0});
  isRotate = false;
  playerPos->setLocalEulerAngles({0, targetY, 0});
}
void DemoSceneManager::coastToStop() {
  float turned = autoSpeed * framesAt60Fps();
  playerPos->rotate({0, autoClockwise ? turned : -turned, 0});
  autoSpeed = std::max(autoSpeed - Time::delta * decaySpeed, 0.f);
  isAutoRotate = autoSpeed > 0;
}

// ---- Starting a run ------------------------------------------------------------------------------
void DemoSceneManager::StartGame() {
  auto levels = ModelLevelManager::instance();
  int level = levels->getNextChanllegeLevel();
  GameDataManager::setVal(G_DataType::Health_Max, 1);
  GameDataManager::setVal(G_DataType::Health, 1);
  GameDataManager::setVal(G_DataType::游戏难度, int(KVUIInterface::UIGameDifficulty));
  GameDataManager::setVal(G_DataType::Game_Level, level);
  levels->curLevelID = level;
  KVUIInterface::instance->GoToLevelModelScene();
}

}  // namespace game
