// Pets in the menu: how they move, what appears with them, and a show of their skill.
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

class PetUIEffect final : public Component {  // on the model
 public:
  COMPONENT(PetUIEffect, Component, Effect, EffectDelayTime, EvoObjA, EvoObjS, ShowEffect, HideEffect, ShowEvoModel)
  void ShowEffect();
  void HideEffect();
  void ShowEvoModel(PetEvoQuality);

  Ref<SceneObject> Effect;            // its appearance
  float EffectDelayTime = 0;          // seconds
  Ref<SceneObject> EvoObjA, EvoObjS;  // what it wears from its second stage on, and from the third

 private:
  Routine playEffect();
};

class PetAnimsCtrl final : public Component {  // on the holder that PetModelManager puts a model into
 public:
  COMPONENT(PetAnimsCtrl, Component, animState, petAnimator, petAnimatorState, randomAnim, LoopSelectInterval,
            LoopSkillTime, HasDie, ModelScale, PetSkillPref, petUIEffect, skillCreateDelay, petSkillCount,
            petSkillInterval, petSkillDuration, fixPos, fixEuler, HitBlood, timer, skillCtrList, Init, PlayUISelect,
            PlayUpgrade, PlayEvo, PlayStay, PlaySkill, ResetAllSkillCtr, HideUIEffect, ShowEvoPart, PlayTap, PlayFeed,
            PlayOnBoat, PlayOutBoat, PlayLevelUp, PlayBorn, OtherAnimaOver, IdleOver)
  static constexpr const char *m_StateName = "AnimaState", *m_SerialName = "RandomAnim";
  void Init();  // it has its model
  void onDestroy() override { ResetAllSkillCtr(); }

  // ---- Asked for by the screens, with the pet's id ----
  void PlayUISelect(int petId, bool showEffect);
  void PlayUpgrade(int petId);
  void PlayEvo(int petId);
  void PlayStay(int petId);
  void PlaySkill(int petId, CallBack_Void onEnd);
  void ResetAllSkillCtr();  // the shots go
  void HideUIEffect();
  void ShowEvoPart(PetEvoQuality);

  // ---- What it does of itself; each but the last three is told by PetUIAnimChangeEvent ----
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
  float LoopSelectInterval = 5, LoopSkillTime = 8;  // seconds after which the screens play them again
  bool HasDie = false;
  float ModelScale = 1;
  Ref<SceneObject> PetSkillPref;  // a shot, with a ShowSkillMoveCtr
  Ref<PetUIEffect> petUIEffect;
  float skillCreateDelay = 0;
  int petSkillCount = 0;
  float petSkillInterval = 0, petSkillDuration = 0;
  Vec3 fixPos, fixEuler;  // of a shot, from here
  int HitBlood = 1;       // of the dummies that the screens put up
  float timer = 0;        // since the last shot
  std::vector<Ref<ShowSkillMoveCtr>> skillCtrList;

 private:
  void play(const char* idName, int id, const char* trigger);
  void act(ArmorAnimatorState, int which);
  void act(PetAnimState, ArmorAnimatorState, int which);  // and tells it
  void ChangeAnimaState();
  void DispatchEvent();
  Routine showSkill();
  CallBack_Void OnCGEnd;
};

}  // namespace game
