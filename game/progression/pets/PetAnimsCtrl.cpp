/*
 * Drives the animator, the effect and the skill preview of a pet's model on a screen. `Init` finds
 * the animator and the effect on the attached model, and calls that need a missing one skip it.
 * The screens' animations set an ID and a trigger, while the others store a state and a number and
 * copy both to the animator. The skill preview runs as a routine that waits, fires its shots and
 * then calls back.
 */
#include "game/progression/pets/PetAnimsCtrl.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/SkillShow.h"

namespace game {

REGISTER(PetUIEffect)
REGISTER(PetAnimsCtrl)

// ---- Effects -------------------------------------------------------------------------------------
void PetUIEffect::ShowEffect() {
  if (Effect) startRoutine(playEffect());
}
Routine PetUIEffect::playEffect() {
  co_await seconds(EffectDelayTime);
  // Switching the object off first means that an effect that is still showing is activated anew.
  Effect->setActive(false);
  Effect->setActive(true);
}
void PetUIEffect::HideEffect() {
  // Otherwise, an effect whose delay is still running would appear after it was hidden.
  stopRoutine("playEffect");
  if (Effect) Effect->setActive(false);
}
void PetUIEffect::ShowEvoModel(PetEvoQuality quality) {
  // At quality B, both objects are hidden.
  if (EvoObjA) EvoObjA->setActive(quality == PetEvoQuality::A);
  if (EvoObjS) EvoObjS->setActive(quality == PetEvoQuality::S);
}

// ---- Called by the screens -----------------------------------------------------------------------
void PetAnimsCtrl::Init() {
  // Only the first child is examined, so the model has to be child 0. If there is none, both
  // references are cleared.
  auto model = object().child(0);
  petAnimator = model ? model->get<Animator>() : nullptr;
  petUIEffect = model ? model->get<PetUIEffect>() : nullptr;
  if (petAnimator) petAnimator->object().setLocalScale({ModelScale, ModelScale, ModelScale});
}
void PetAnimsCtrl::play(const char* idName, int id, const char* trigger) {
  if (!petAnimator) return;
  // The ID goes first so that it is in place when the trigger is set.
  petAnimator->setInt(idName, id);
  petAnimator->setTrigger(trigger);
}
void PetAnimsCtrl::PlayUISelect(int petId, bool showEffect) {
  play("UIPetId", petId, "UIIsPlaySelect");
  if (showEffect && petUIEffect) petUIEffect->ShowEffect();
}
void PetAnimsCtrl::PlayUpgrade(int petId) { play("UIPetId", petId, "UIIsPlayUpgrade"); }
void PetAnimsCtrl::PlayEvo(int petId) { play("UIPetId", petId, "UIIsPlayEvo"); }
void PetAnimsCtrl::PlayStay(int petId) { play("PetID", petId, "UIIsPlayStay"); }
void PetAnimsCtrl::HideUIEffect() {
  if (petUIEffect) petUIEffect->HideEffect();
}
void PetAnimsCtrl::ShowEvoPart(PetEvoQuality quality) {
  // The message says that no object to show after evolving has been linked.
  petUIEffect ? petUIEffect->ShowEvoModel(quality) : VelkarLog::Error("没有关联进化后要显示的物体");
}

// ---- Skill preview -------------------------------------------------------------------------------
void PetAnimsCtrl::PlaySkill(int petId, CallBack_Void onEnd) {
  play("PetID", PetManager::GetPetIndex(petId), "PetSkillTrigger");
  // If a preview is still running, its callback is dropped here without being called.
  OnCGEnd = std::move(onEnd);
  stopRoutine("showSkill");  // so that the callback isn't called twice if the preview is restarted
  startRoutine(showSkill());
}
Routine PetAnimsCtrl::showSkill() {
  co_await seconds(skillCreateDelay);
  ShotSettings shots{PetSkillPref, petSkillCount, petSkillInterval, petSkillDuration, fixPos, fixEuler};
  co_await fireShots(&object(), shots, skillCtrList, timer);
  // Calls a copy, because the callback may call `PlaySkill`, which overwrites `OnCGEnd`.
  if (auto call = OnCGEnd) call();
}
void PetAnimsCtrl::ResetAllSkillCtr() { clearShots(skillCtrList); }

// ---- Animations ----------------------------------------------------------------------------------
void PetAnimsCtrl::act(ArmorAnimatorState state, int which) {
  petAnimatorState = state;
  randomAnim = which;
  ChangeAnimaState();
}
// The event is sent last, after the fields and the animator have the new state. `PlayBorn` and the
// idle methods use the other overload and so send no event.
void PetAnimsCtrl::act(PetAnimState sentState, ArmorAnimatorState state, int which) {
  animState = sentState;
  act(state, which);
  DispatchEvent();
}
void PetAnimsCtrl::ChangeAnimaState() {
  // The state has been stored by now, so it changes even without an animator.
  if (!petAnimator) return;
  petAnimator->setInt(m_StateName, int(petAnimatorState));
  petAnimator->setInt(m_SerialName, randomAnim);
}
void PetAnimsCtrl::DispatchEvent() { GameEventDispatcher::dispatcherEvent(&object(), PetUIAnimChangeEvent(animState)); }
static PetAnimState either(PetAnimState first, PetAnimState second) { return Random::range(0, 2) ? second : first; }

void PetAnimsCtrl::PlayTap() {
  // The state in the event and the animation's number are drawn separately, so `BeTap1` can go
  // with either number.
  act(either(PetAnimState::BeTap1, PetAnimState::BeTap2), ArmorAnimatorState::Tap, Random::range(0, 2));
}
void PetAnimsCtrl::PlayFeed() {
  // Repeated feeding is ignored until another animation, such as the one from `OtherAnimaOver`,
  // changes the state.
  if (petAnimatorState == ArmorAnimatorState::Feed) return;
  act(either(PetAnimState::Feed1, PetAnimState::Feed2), ArmorAnimatorState::Feed, Random::range(0, 2));
}
// Boarding and leaving share the state `Boat`; only the number, 0 or 1, tells the animator which
// one to play.
void PetAnimsCtrl::PlayOnBoat() { act(PetAnimState::OnBoat, ArmorAnimatorState::Boat, 0); }
void PetAnimsCtrl::PlayOutBoat() { act(PetAnimState::OutBoat, ArmorAnimatorState::Boat, 1); }
void PetAnimsCtrl::PlayLevelUp() { act(PetAnimState::LevelUp, ArmorAnimatorState::Upgrade, 0); }
void PetAnimsCtrl::PlayBorn() { act(ArmorAnimatorState::Born, 0); }
void PetAnimsCtrl::OtherAnimaOver() { act(ArmorAnimatorState::Idle, 0); }
void PetAnimsCtrl::IdleOver() { act(ArmorAnimatorState::Idle, Random::range(1, 4)); }

}  // namespace game
