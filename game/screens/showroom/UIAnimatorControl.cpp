/*
 * Turns calls from the menu into animator triggers, delayed particles and skill demonstrations for
 * one model. Calls that set triggers go through hasAnimator, which finds the animator on first
 * use, so they work before the model has been shown. Clips call back later and read roleIndex and
 * playWingsNow as the selection calls left them. The demonstrations run as routines that are
 * stopped by name and restarted, and their shots and particle effects are kept in lists until a
 * reset or onDestroy removes them.
 */
#include "game/screens/showroom/UIAnimatorControl.h"

#include "engine/data/Templates.h"
#include "engine/motion/Animator.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/ModelRelays.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/screens/showroom/UILaserCtr.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(BiaoJiConfig)
REGISTER(RoleParticleConfig)
REGISTER(UIAnimatorControl)

void UIAnimatorControl::onCreate() { findParts(); }
// The lists of shots and effects go with this component, so they have to be cleared while it still
// holds them.
void UIAnimatorControl::onDestroy() {
  ResetDeviceSkillCtr();
  ResetWeaponSkillCtr();
}
// This is also called before animations are played, because `onCreate` isn't called until the model is first shown.
void UIAnimatorControl::findParts() {
  // The flag is set before the search, so a model without an animator is reported as an error once
  // and not searched again.
  if (std::exchange(hasFoundParts_, true)) return;
  animator = object().getInChildren<Animator>(true);
  animator ? forwardClipEvents(*animator) : VelkarLog::Error("子物体没有animator");
}
bool UIAnimatorControl::hasAnimator() {
  findParts();
  if (!animator) VelkarLog::Log("animator is null");
  return bool(animator);
}
void UIAnimatorControl::play(const char* trigger) {
  if (hasAnimator()) animator->setTrigger(trigger);
}
void UIAnimatorControl::triggerShaderAnimation(const char* trigger) {
  if (shaderAni) shaderAni->setTrigger(trigger);
}

// ---- Selection animations ------------------------------------------------------------------------
void UIAnimatorControl::PlaySelect(int aniId, bool fromLeft, bool isSelectIn, bool showRoleEffect) {
  if (!hasAnimator()) return;
  if (!shaderAni) VelkarLog::Log("shaderanis is null");
  // ShowRoleEffect reads this when a clip calls it: index 0 loads RoleEffect1.
  roleIndex = aniId;
  playSelectAnimation(*animator, aniId, fromLeft, isSelectIn);
  triggerShaderAnimation("PlaySelect");
  // HideRoleParticle also cancels a show that an earlier selection has scheduled; otherwise its
  // particles would appear in the middle of this one.
  showRoleEffect ? callLater("ShowRoleParticle", RolePartiDelyTime) : HideRoleParticle();
}
void UIAnimatorControl::PlaySelectNow(int aniId) {
  HideRoleParticle();
  HideOpenParticle();
  if (!hasAnimator()) return;
  roleIndex = aniId;
  playSelectAnimation(*animator, aniId, true, true);
  triggerShaderAnimation("PlayIdle");
  // Sets at once the trigger that ShaderAniOver sets when a clip calls it, so the hero doesn't
  // have to wait for that call.
  animator->setTrigger("ShaderAniOver");
}
void UIAnimatorControl::PlayWingSelect(int aniId, bool isPlayNow, bool canPlay) {
  // If this is true, ShaderAniOver leaves out its own trigger, because the same one is set further
  // down here.
  playWingsNow = isPlayNow;
  // EquipWing still sets UIModelType to 2 here, but no particles are shown and no selection is
  // started.
  if (!canPlay) return EquipWing(false, true);
  if (!hasAnimator()) return;
  if (isPlayNow) {
    triggerShaderAnimation("PlayIdle");
    animator->setTrigger("ShaderAniOver");
  }
  EquipWing(true, true);
  if (WingAniCtr) WingAniCtr->setTrigger("UIShow");
  animator->setInt("UI_SelectId", aniId);
  animator->setTrigger("UI_IsPlaySelect");
  animator->setBool("UI_SelectIn", true);
}

// ---- Other animations ----------------------------------------------------------------------------
static int indexOf(int roleId) { return roleId < 100 ? roleId : roleId - 100; }
void UIAnimatorControl::PlayIdle(int roleId) {
  triggerShaderAnimation("PlayIdle");
  if (!hasAnimator()) return;
  // Item ID 103 and index 3 both give 3.
  animator->setInt("UpRoleID", indexOf(roleId));
  animator->setTrigger("UI_IsPlayUpgradeIdle");
}
void UIAnimatorControl::PlayUpgrade(int roleId) {
  if (!hasAnimator()) return;
  animator->setInt("UpRoleID", indexOf(roleId));
  animator->setTrigger("UI_IsPlayUpgrade");
}
void UIAnimatorControl::PlayHurt(int /*roleId*/) { play("UI_IsPlatHurt"); }
void UIAnimatorControl::PlayOnDriver() { play("UI_IsOnDriver"); }
void UIAnimatorControl::PlayCGStartSelectRole() { play("CGStartSelectRole"); }

// ---- Equipment and particle effects --------------------------------------------------------------
void UIAnimatorControl::EquipWing(bool showPar, bool canPlay) {
  if (WingAniCtr) WingAniCtr->object().setActive(true);
  if (showPar) ShowWingParticle();
  if (canPlay && hasAnimator()) animator->setInt("UIModelType", 2);
}
bool UIAnimatorControl::setWeaponShown(bool isShown) {
  if (weaponObjs.empty()) return VelkarLog::Error("模型没有武器"), false;
  setAllActive(weaponObjs, isShown);
  // EquipWing sets the same parameter to 2, so whichever of weapon and wings was changed last
  // decides the pose.
  if (hasAnimator()) animator->setInt("UIModelType", isShown ? 1 : 0);
  return true;
}
void UIAnimatorControl::EquipWeapon(bool showPar) {
  // A model with an empty weapon list has only an error logged, and no particles are scheduled.
  if (setWeaponShown(true) && showPar) callLater("ShowWeaponParticle", WeaponPartiDelayTime);
}
void UIAnimatorControl::UnloadWeapon() { setWeaponShown(false); }

void UIAnimatorControl::ShowRoleParticle() { setAllActive(rolePars, true); }
void UIAnimatorControl::HideRoleParticle() {
  cancelCalls("ShowRoleParticle");
  setAllActive(rolePars, false);
}
void UIAnimatorControl::ShowWeaponParticle() { setAllActive(weaponPars, true); }
void UIAnimatorControl::HideWeaponParticle() {
  cancelCalls("ShowWeaponParticle");
  setAllActive(weaponPars, false);
  HideRoleParticle();
}
void UIAnimatorControl::ShowWingParticle() { setAllActive(WingPartis, true); }
void UIAnimatorControl::HideWingParticle() { setAllActive(WingPartis, false); }
void UIAnimatorControl::ShowOpenParticle() { setAllActive({OpenPatis}, true); }
void UIAnimatorControl::HideOpenParticle() { setAllActive({OpenPatis}, false); }

// ---- Called by animation clips -------------------------------------------------------------------
void UIAnimatorControl::ShowRoleEffect() {
  if (!showEffect) return;
  auto path = "Players/UISelectRoleEffect/RoleEffect" + std::to_string(roleIndex + 1);
  // The old effect goes even if there is no template for the new hero, so he never keeps the
  // effect of the one before.
  clearEffect();
  if (auto made = findTemplate(path)) {
    effect = UI_TransformExtension::AddChild(&object(), made);
    UI_TransformExtension::SetRecursivelyLayer(effect, object().layer);
    attachToBones();
  }
}
void UIAnimatorControl::clearEffect() {
  // Parts on bones are no longer children of the effect, so destroying the effect alone would
  // leave them on the model.
  for (auto& part : std::exchange(attachedParts_, {})) destroy(part);
  if (effect) destroy(std::exchange(effect, nullptr));
}
// Moves the effect's children that name a bone onto that bone and records them for clearEffect.
// The model's body must be its first child, since the bone is looked up by a path that starts with
// the body's name. Children without a ParticleToBone, or whose bone isn't found, stay under the
// effect.
void UIAnimatorControl::attachToBones() {
  auto body = object().child(0);
  for (auto& part : effect->children()) {
    auto follows = part->get<ParticleToBone>();
    auto bone = follows ? object().find(body->name + "/" + follows->BoneName) : nullptr;
    if (!bone) continue;
    part->setParent(bone);
    part->setLocalPosition(Vec3::zero);
    attachedParts_.push_back(part);
  }
}
void UIAnimatorControl::HideExistPar() {
  VelkarLog::Log("hideexitpar2");
  if (animator) animator->object().setActive(true);
}
// Undoes HideAni, then sends the hero on, unless PlayWingSelect has already done so. The wings'
// animator is enabled only while the wings are shown.
void UIAnimatorControl::ShaderAniOver() {
  if (animator) animator->setEnabled(true);
  if (playWingsNow) return;
  if (WingAniCtr && WingAniCtr->object().isActive()) WingAniCtr->setEnabled(true);
  play("ShaderAniOver");
}
void UIAnimatorControl::HideAni() {
  if (animator) animator->setEnabled(false);
}
void UIAnimatorControl::ShowAni() {
  if (animator) animator->setEnabled(true);
}

// ---- Demonstration of the gadget -----------------------------------------------------------------
void UIAnimatorControl::PlayDeviceSkill(int deviceId, CallBack_Void onEnd) {
  OnSkillAniEnd = std::move(onEnd);
  if (!hasAnimator()) return;
  triggerShaderAnimation("PlayIdle");
  constexpr int first = DeviceManager::DeviceStartId;
  // Turns an item ID into a number that counts from 1: DeviceStartId gives 1 and the next ID 2.
  // Anything smaller is taken to be such a number already.
  animator->setInt("RoleId", deviceId >= first ? deviceId - first + 1 : deviceId);
  animator->setTrigger("SkillTrigger");
  // The offset is added to the current position, so without the flag the hero would move further
  // with each demonstration.
  if (!std::exchange(fixFlag, true)) {
    auto& figure = animator->object();
    figure.setLocalPosition(figure.localPosition() + fixSkillRolePos);
  }
  // Routines of the previous demonstration would otherwise run on beside the new ones. They are
  // found by name, so a renamed routine must be renamed here too.
  for (auto* show : {"showDeviceShots", "mark", "strike"}) stopRoutine(show);
  if (DeviceSkillPref) {
    startRoutine(showDeviceShots());
  } else {
    startRoutine(mark());
    startRoutine(strike());
  }
}
// The waits add up: effects with times 0.5 and 1 appear after 0.5 and 1.5 seconds.
// DeviceSkillCreateDelay then counts from the last effect, not from the start.
Routine UIAnimatorControl::showDeviceShots() {
  for (size_t i = 0; i < roleParticleConfigs.size(); ++i) {
    co_await seconds(roleParticleConfigs[i].time);
    showParticle(roleParticleConfigs[i]);
  }
  co_await seconds(DeviceSkillCreateDelay);
  ShotSettings shots{DeviceSkillPref,     DeviceSkillCount, DeviceSkillInterval,
                     DeviceSkillDuration, fixSkillPos,      fixSkillEuler};
  co_await fireShots(&object(), shots, deviceSkillList, timer);
}
void UIAnimatorControl::showParticle(const RoleParticleConfig& config) {
  if (!config.effect_p || !config.parent_t) return;
  Quat own = config.effect_p->localRotation();
  auto made = copyIntoStage(object(), config.effect_p, config.parent_t->position(), own * object().localRotation());
  deviceEffects_.push_back(made);
  if (!config.isFollow) return;
  made->setParent(config.parent_t);
  // Scale and rotation are set after the parent, because both are relative to it.
  made->setLocalScale(Vec3::one * config.scale);
  made->setLocalRotation(own);
}
void UIAnimatorControl::ResetDeviceSkillCtr() {
  clearShots(deviceSkillList);
  for (auto& made : std::exchange(deviceEffects_, {}))
    if (made) destroy(made);
}

// Empty if there is no stage or preview box; mark then gives up, while strike turns to
// HitTargetTrans.
static std::vector<Ref<SceneObject>> dummies() {
  auto& stage = DemoSceneManager::instance;
  return stage && stage->PrevBox ? stage->PrevBox->ObstaclePos : std::vector<Ref<SceneObject>>{};
}
// With two offsets, targets 0 and 1 get their own and target 2 gets the second again.
Vec3 UIAnimatorControl::aimPointFor(const SceneObject& target, size_t index) const {
  auto& offsets = biaojicfg.PosFix;
  return target.position() + (offsets.empty() ? Vec3::zero : offsets[std::min(index, offsets.size() - 1)]);
}
Routine UIAnimatorControl::mark() {
  co_await seconds(biaojicfg.biaojiDelay);
  auto targets = dummies();
  if (targets.empty()) co_return;
  if (biaojicfg.PosFix.empty()) {
    VelkarLog::Error("锁定标记位置修正没有配置");
    co_return;
  }
  // Spreads the markers evenly over the time until strike fires. With a marker delay of 0.5, a
  // create delay of 2 and three targets, the step is 0.5: markers appear at 0.5, 1 and 1.5 seconds
  // and the lasers at 2.
  double first = Time::now, step = (DeviceSkillCreateDelay - biaojicfg.biaojiDelay) / float(targets.size());
  for (size_t i = 0; i < targets.size(); ++i) {
    if (targets[i] && biaojicfg.biaojiPrefab) {
      auto made = copyIntoStage(object(), biaojicfg.biaojiPrefab, aimPointFor(*targets[i], i));
      UI_TransformExtension::SetRecursivelyLayer(made, Layer::UI);
      made->setLocalScale(Vec3::one * biaojicfg.biaojiScale);
      // All markers disappear at the same time.
      destroy(made, std::max(first + biaojicfg.biaojiDuration - Time::now, 0.));
    }
    // Waits for a time counted from the first marker, so late frames don't add up. A missing
    // target still uses its share of the time.
    co_await seconds(first + step * double(i + 1) - Time::now);
  }
}
Routine UIAnimatorControl::strike() {
  co_await seconds(DeviceSkillCreateDelay);
  auto targets = dummies();
  bool hasDummies = !targets.empty();
  if (!hasDummies) targets = biaojicfg.HitTargetTrans;
  if (!biaojicfg.laserPrefab || !biaojicfg.HitStartPos) co_return;
  for (size_t i = 0; i < targets.size(); ++i) {
    if (!targets[i]) continue;
    auto beam = copyIntoStage(object(), biaojicfg.laserPrefab, biaojicfg.HitStartPos->position());
    Vec3 aim = aimPointFor(*targets[i], i);
    beam->lookAt(aim);
    auto laser = beam->get<UILaserCtr>();
    if (!laser) continue;
    // Must come before init, which starts the routine that reads it. Beams at HitTargetTrans get
    // no dummy, so they end without a HitEffect.
    if (hasDummies) laser->targetObstacle = targets[i]->child(0);
    laser->init(distance(beam->position(), aim), aim);
  }
}

// ---- Demonstration of the weapon -----------------------------------------------------------------
void UIAnimatorControl::PlayPlayerWeaponSkillAni(CallBack_Void onEnd) {
  OnSkillAniEnd = std::move(onEnd);
  stopRoutine("showWeaponShots");
  startRoutine(showWeaponShots());
}
Routine UIAnimatorControl::showWeaponShots() {
  co_await seconds(WeaponSkillCreateDelay);
  ShotSettings shots{WeaponSkillPref,
                     WeaponSkillCount,
                     WeaponSkillInterval,
                     WeaponSkillDuration,
                     fixWeaponSkillPos,
                     fixWeaponSkillEuler,
                     true};
  co_await fireShots(&object(), shots, weaponSkillList, timer);
  // Calls a copy, because the callback may start the next demonstration and so replace
  // OnSkillAniEnd while it is still running.
  if (auto call = OnSkillAniEnd) call();
}
void UIAnimatorControl::ResetWeaponSkillCtr() { clearShots(weaponSkillList); }

}  // namespace game
