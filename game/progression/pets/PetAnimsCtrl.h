// Controls the pets that the screens show: their animations, effects and skill previews.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/pets/PetEvents.h"

namespace engine {
class Animator;
}

namespace game {

class ShowSkillMoveCtr;
ENUM(ArmorAnimatorState, Idle, Tap, Feed, Boat, Born, Hungry, Upgrade)
ENUM(PetEvoQuality, B, A, S)

class PetUIEffect final : public Component {  // belongs on the pet's model
 public:
  COMPONENT(PetUIEffect, Component, Effect, EffectDelayTime, EvoObjA, EvoObjS, ShowEffect, HideEffect, ShowEvoModel)
  void ShowEffect();
  void HideEffect();
  void ShowEvoModel(PetEvoQuality);

  Ref<SceneObject> Effect;    // shown when the pet is selected
  float EffectDelayTime = 0;  // seconds before `Effect` is shown
  Ref<SceneObject> EvoObjA;   // shown only at quality A
  Ref<SceneObject> EvoObjS;   // shown only at quality S

 private:
  Routine playEffect();
};

// Controls a pet on a screen. This component belongs on the object to which PetModelManager attaches the pet's model.
class PetAnimsCtrl final : public Component {
 public:
  COMPONENT(PetAnimsCtrl, Component, animState, petAnimator, petAnimatorState, randomAnim, LoopSelectInterval,
            LoopSkillTime, HasDie, ModelScale, PetSkillPref, petUIEffect, skillCreateDelay, petSkillCount,
            petSkillInterval, petSkillDuration, fixPos, fixEuler, HitBlood, timer, skillCtrList, Init, PlayUISelect,
            PlayUpgrade, PlayEvo, PlayStay, PlaySkill, ResetAllSkillCtr, HideUIEffect, ShowEvoPart, PlayTap, PlayFeed,
            PlayOnBoat, PlayOutBoat, PlayLevelUp, PlayBorn, OtherAnimaOver, IdleOver)
  static constexpr const char *m_StateName = "AnimaState", *m_SerialName = "RandomAnim";
  void Init();  // call this after attaching the model
  void onDestroy() override { ResetAllSkillCtr(); }

  // ---- For the screens ----
  // `petId` is the pet's item ID, except in `PlaySkill`, where it is the pet's number, counted from 1.
  void PlayUISelect(int petId, bool showEffect);
  void PlayUpgrade(int petId);
  void PlayEvo(int petId);
  void PlayStay(int petId);
  void PlaySkill(int petId, CallBack_Void onEnd);
  void ResetAllSkillCtr();  // removes the skill preview's shots
  void HideUIEffect();
  void ShowEvoPart(PetEvoQuality);

  // ---- Other animations (not used by the game) ----
  void PlayTap();
  void PlayFeed();
  void PlayOnBoat();
  void PlayOutBoat();
  void PlayLevelUp();
  void PlayBorn();
  void OtherAnimaOver();
  void IdleOver();

  PetAnimState animState{};
  Ref<Animator> petAnimator;
  ArmorAnimatorState petAnimatorState{};
  int randomAnim = 0;
  // Seconds after which the screens repeat the selection animation and the skill preview.
  float LoopSelectInterval = 5, LoopSkillTime = 8;
  bool HasDie = false;
  float ModelScale = 1;
  Ref<SceneObject> PetSkillPref;  // template of a shot; must have a ShowSkillMoveCtr
  Ref<PetUIEffect> petUIEffect;
  float skillCreateDelay = 0;
  int petSkillCount = 0;
  float petSkillInterval = 0, petSkillDuration = 0;
  Vec3 fixPos, fixEuler;  // a shot's offsets from this object's position and rotation
  int HitBlood = 1;       // hit points of the targets in the skill preview
  float timer = 0;        // seconds since the previous shot; only valid while shots are being fired
  std::vector<Ref<ShowSkillMoveCtr>> skillCtrList;

 private:
  void play(const char* idName, int id, const char* trigger);
  void act(ArmorAnimatorState, int which);
  void act(PetAnimState, ArmorAnimatorState, int which);  // also sends a PetUIAnimChangeEvent
  void ChangeAnimaState();
  void DispatchEvent();
  Routine showSkill();
  CallBack_Void OnCGEnd;
};

}  // namespace game
