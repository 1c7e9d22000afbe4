// The part of PlayerModelController that plays skill cutscenes. During a cutscene, the model stands farther back and
// the close-up camera, if there is one, is active. When the cutscene ends, the skill's callback is called.
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/run/level/LevelCGCtrl.h"
#include "game/run/movement/Master.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/CleanObstacleItem.h"

namespace game {

// The animator's skill states must carry this tag. The update methods treat a state without it as
// the end of the skill.
static constexpr HashedName skillTag = "Skill";

static void show(Ref<SceneObject> o, bool isShown) {
  if (o) o->setActive(isShown);
}

// Each skill's start method refuses while another kind's flag is set, so at most one flag is true
// at a time. A callback may start another kind, whose first update can then run in this same call.
void PlayerModelController::onLateFrame() {
  if (isPlaySkilling) updateSkill();
  if (isWeaponSkilling) updateWeaponSkill();
  if (isPlayNewSkilling) updateRoadClearingSkill();
}

// A cancelled skill still calls its callback, because the end methods call `finish`.
void PlayerModelController::CancelSkill() {
  if (isPlaySkilling) endSkill();
  if (isWeaponSkilling) endWeaponSkill();
  endRoadClearingSkill();
  // Needed even when no flag is set: with `dontShowRoleSkillAction`, `CreateSkill` runs without a
  // cutscene, and ending a cutscene doesn't stop the routines.
  for (const char* shots : {"ScanEnemy", "CreateSkill"}) stopRoutine(shots);
}

// ---- Common to all skills ------------------------------------------------------------------------------
Ref<Animator> PlayerModelController::figure() const { return aniControl->animator; }

void PlayerModelController::enterSkillState(HashedName trigger) {
  figure()->setTrigger(trigger);
  // Counted from 1, because `leaveSkillState` uses 0 for no role. Role index 2 is sent as 3.
  figure()->setInt("RoleId", GameDataManager::getCurrentRoleIndex() + 1);
  figure()->update(0);  // enters the skill state at once, because a skill ends as soon as its state isn't playing
}
void PlayerModelController::leaveSkillState(HashedName trigger) {
  figure()->setInt("RoleId", 0);
  figure()->setTrigger(trigger);
}
// Moves relative to the current position, so each move back needs exactly one move forward by the
// same amount: z goes from 0 to -3 and back to 0. Changing `fixZ` or `WeaponfixZ` during a skill
// would leave the figure displaced.
void PlayerModelController::moveFigure(float z) {
  SceneObject& o = figure()->object();
  o.setLocalPosition(o.localPosition() + Vec3{0, 0, z});
}
void PlayerModelController::playSkillCameras() {
  if (CameraTargetAni) CameraTargetAni->play();
  if (SkillCamAni) SkillCamAni->play("SkillCamera_" + std::to_string(GameDataManager::getCurrentRoleIndex() + 1));
  show(SkillCloseUpCamera, true);
}
void PlayerModelController::finish() {
  // Clears the member before the call, so the callback runs once and may start a skill that stores
  // a new callback.
  if (auto callback = std::exchange(OnSkillAniEnd, nullptr)) callback();
}

// Effects due at the same moment appear on successive frames: if the time jumps past both 0.1 and
// 0.2, the second comes a frame later. Those still waiting when the skill ends aren't shown.
void PlayerModelController::showNextParticle(float time) {
  if (particleStep < int(VRNParticleConfigs.size()) && time > VRNParticleConfigs[size_t(particleStep)].time)
    CreateParticle(VRNParticleConfigs[size_t(particleStep++)]);
}
void PlayerModelController::CreateParticle(const VRNParticleConfig& step) {
  // An incomplete entry is skipped, but `particleStep` has already moved past it, so later effects
  // still appear.
  if (!step.effect_p || !step.parent_t) return;
  auto player = PlayerControl::Instance();
  // Prefers the rotation of the player's current model and falls back to this one.
  auto model = player && player->playerModelCtrl ? player->playerModelCtrl->trans : trans;
  auto effect =
      world.copy(step.effect_p, step.parent_t->position(), step.effect_p->rotation() * model->localRotation());
  destroy(effect, LevelCGCtrl::effectDuration);
  // Without `isFollow`, the effect stays at the position and rotation it was created with.
  if (!step.isFollow) return;
  effect->setParent(step.parent_t);
  effect->setLocalScale(Vec3::one * step.scale);
  // Replaces the rotation from the copy, so a following effect is oriented relative to its parent.
  effect->setLocalRotation(step.effect_p->localRotation());
}

// ---- The weapon's skill --------------------------------------------------------------------------------
void PlayerModelController::PlayPlayerWeaponSkillAni(OnLevelCGEnd callback) {
  // Only the other kinds are refused. Starting the weapon skill again while it plays restarts it
  // and replaces the callback, without calling the old one.
  if (isPlaySkilling || isPlayNewSkilling) return;
  enterSkillState("WeaponSkillTrigger");
  for (auto& effect : weaponParticles) show(effect, true);
  if (CameraTargetAni) CameraTargetAni->play();
  if (WeaponSkillCamAni) WeaponSkillCamAni->play("WeaponSkillAnimation");
  show(WeaponSkillCloseUpCamera, true);
  OnSkillAniEnd = std::move(callback);
  // A restart must not move the figure again: two moves of -3 would put it at -6, and the end
  // returns only 3.
  if (!std::exchange(isWeaponSkilling, true)) moveFigure(-WeaponfixZ);
}
void PlayerModelController::updateWeaponSkill() {
  auto state = figure()->current();
  // Uses a fixed limit of 0.95 of the animation, not `EndTime`.
  if (!state.hasTag(skillTag) || state.normalizedTime >= 0.95f) endWeaponSkill();
}
void PlayerModelController::endWeaponSkill() {
  // Cleared first and `finish` called last, so the callback finds the flag off and the figure back
  // in place, and can start another skill.
  isWeaponSkilling = false;
  show(WeaponSkillCloseUpCamera, false);
  moveFigure(WeaponfixZ);
  leaveSkillState("weaponSkillEndTrigger");
  for (auto& effect : weaponParticles) show(effect, false);
  finish();
}

// ---- The role's skill ----------------------------------------------------------------------------------
void PlayerModelController::PlayPlayerSkillAni(OnLevelCGEnd callback) {
  if (isWeaponSkilling || isPlayNewSkilling) return;
  enterSkillState("SkillTrigger");
  // `endSkill` brings the weapon back through `CheckWeapon`, which asks for its position again.
  UnloadWeapon();
  playSkillCameras();
  OnSkillAniEnd = std::move(callback);
  particleStep = 0;
  if (!std::exchange(isPlaySkilling, true)) moveFigure(-fixZ);
}
void PlayerModelController::updateSkill() {
  auto state = figure()->current();
  // With an `EndTime` of 0.9, effects are still checked at 0.89 and the skill ends at 0.9. With
  // the default of 0 it would end at the first update.
  if (state.hasTag(skillTag) && state.normalizedTime < EndTime) return showNextParticle(state.normalizedTime);
  endSkill();
}
void PlayerModelController::endSkill() {
  isPlaySkilling = false;
  show(SkillCloseUpCamera, false);
  moveFigure(fixZ);
  leaveSkillState("EquipSkillOverTrigger");
  finish();
  CheckWeapon();
}

// ---- The new skill: sends out cleaners or searches for targets -----------------------------------------
void PlayerModelController::PlayPlayerNewSkillAni(OnLevelCGEnd callback) {
  if (isPlaySkilling || isWeaponSkilling) return;
  OnSkillAniEnd = std::move(callback);
  particleStep = 0;
  // Without a cutscene, `isPlayNewSkilling` stays false and no effects are shown. The callback
  // comes right away, while objects may still be going out.
  if (dontShowRoleSkillAction) {
    startRoutine(CreateSkill());
    return finish();
  }
  enterSkillState("SkillTrigger");
  UnloadWeapon();
  playSkillCameras();
  if (!std::exchange(isPlayNewSkilling, true)) moveFigure(-fixZ);
  // `endRoadClearingSkill` releases the same flags; keep both calls in step, or the run stays
  // held.
  RunKeeper::hold(this, RunKeeper::Root | RunKeeper::PauseButton);
  if (!mainCamera) mainCamera = Camera::main();
  timer = 0;
  stopRoutine("ScanEnemy");  // otherwise a search left over from the previous skill would end this one
  startRoutine(equipSkillPrefab ? CreateSkill() : ScanEnemy());
}
void PlayerModelController::updateRoadClearingSkill() {
  auto state = figure()->current();
  if (!state.hasTag(skillTag)) return endRoadClearingSkill();
  timer += Time::delta;
  // `CreateSkill` sets `timer` back to 0 with each object, so the skill can last longer than
  // `EndTime` while objects are being sent.
  if (timer >= EndTime)
    endRoadClearingSkill();
  else
    showNextParticle(state.normalizedTime);
}
void PlayerModelController::endRoadClearingSkill() {
  // Makes repeated calls harmless: the figure moves back, the hold is released and the callback
  // runs only once. `CancelSkill` relies on this and calls it without checking the flag.
  if (!std::exchange(isPlayNewSkilling, false)) return;
  show(SkillCloseUpCamera, false);
  moveFigure(fixZ);
  leaveSkillState("EquipSkillOverTrigger");
  RunKeeper::release(this, RunKeeper::Root | RunKeeper::PauseButton);
  finish();
  CheckWeapon();
}

Routine PlayerModelController::CreateSkill() {
  // A null template sends nothing, which matters when `dontShowRoleSkillAction` starts this
  // routine without checking it.
  for (int i = 0; equipSkillPrefab && i < equipSkillCount; ++i) {
    CleanObstacleItem::Send(equipSkillPrefab, i, equipSkillDuration);
    // Waits after the last object too. With an interval of 0 there is no wait, and all objects go
    // out in the same frame.
    for (timer = 0; timer < equipSkillInterval; timer += Time::delta) co_await nextFrame();
  }
}

// ---- The scene with all heroes (VRNShow.h) -------------------------------------------------------------
void PlayerModelController::PlayShow() {
  figure()->setTrigger("PlayShowTrigger");
  // Uses this model's own role, not the current one as `enterSkillState` does, so several heroes
  // can each show their own pose.
  figure()->setInt("RoleId", roleIndex + 1);
}
void PlayerModelController::PlayEquipSkillAni() {
  // Withdraws a show trigger that hasn't been used yet, so that it can't compete with the skill
  // trigger.
  figure()->resetTrigger("PlayShowTrigger");
  figure()->setTrigger("PlayShowSkillTrigger");
  UnloadWeapon();
  equipSkillParticleEnable = true;
}
void PlayerModelController::UpdateEquipSkillParicle() {
  if (!equipSkillParticleEnable) return;
  auto state = figure()->current();
  // Until the animator reaches a skill state, the flag stays set, so calls made too early don't
  // clear it.
  if (state.hasTag(skillTag) && state.normalizedTime >= EndTime) equipSkillParticleEnable = false;
}
void PlayerModelController::PlayFlyWait(float offset) {
  figure()->setTrigger("PlayFlyWaitTrigger");
  startRoutine(DoFlyWaitOffset(offset));
}
// The trigger may take some frames to lead to the state. Jumping to the offset only after arrival
// keeps the transition from overriding it.
Routine PlayerModelController::DoFlyWaitOffset(float offset) {
  while (!figure()->current().isNamed("FlyWait")) co_await nextFrame();
  // An offset of 0.25 starts a quarter of the way through, so heroes with different offsets don't
  // move in unison.
  figure()->play("FlyWait", 0, offset);
}
void PlayerModelController::PlayFlyOut() { figure()->setTrigger("PlayFlyTrigger"); }

}  // namespace game
