// The pet that accompanies a runner. It keeps its place beside him because it stands in his rig, does what he does
// (his animator events), and has a skill: runners that sweep the road ahead.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class Camera;
}  // namespace engine

namespace game {

class AnimatorControl;
class CharacterControl;
struct AnimatorEvent;

struct PetParticleConfig {  // an effect of its skill, by the name of an object in the model
  RECORD(PetParticleConfig, skilleffectName, skilleffect, time, isFollow)
  std::string skilleffectName;
  Ref<SceneObject> skilleffect;
  float time = 0;
  bool isFollow = false;
};

class PetModelController : public Component {
 public:
  using OnLevelCGEnd = CallBack_Void;
  COMPONENT(PetModelController, Component, charactorCtrl, aniControl, originalPos, normalParticle, skillParticle,
            petDress, id, PetSkillCloseUpCamera, PetParticleConfigs, CleanObstaclePrefab, petOriginalVec, isSkilling,
            petSkillCount, petSkillInterval, petSkillDuration, timer, setPetId, playPetRollAroundPlayer, onSkillEnd,
            updatePetDress, AutoFit, onSkillStartAniStart, onSkillStartAniOver, onSkillEndAniStart, onSkillEndAniOver,
            stopAllParticle, playEntrance, playPetSkill)
  static inline Ref<PetModelController> instance;  // the one made last
  void onCreate() override;
  void onDisable() override { finish(); }  // nobody waits for a pet that has gone
  void onDestroy() override;

  // ---- Set-up ----
  void setPetId(int petId) { id = petId; }
  virtual void init(Ref<CharacterControl> runner);  // none: the player's
  virtual void AutoFit();                           // a new model has come below it
  virtual void updatePetDress();
  void playPetRollAroundPlayer();  // its entrance

  // ---- Its skill: `count` runners, one an `interval` of running time, each for `duration` seconds ----
  void PlayPetSkillAni(int count, float interval, float duration, OnLevelCGEnd onEnd);
  void onSkillEnd();  // the hero's has ended: it does as he does again

  // ---- Its clips ----
  void onSkillStartAniStart();
  void onSkillStartAniOver();
  void onSkillEndAniStart();
  void onSkillEndAniOver();
  void stopAllParticle();
  void playIdleAni() {}
  void SetFireInfo() {}

  Ref<CharacterControl> charactorCtrl;
  Ref<AnimatorControl> aniControl;
  Vec3 originalPos;                                // its home, within its container
  Ref<SceneObject> normalParticle, skillParticle;  // its trails
  std::vector<Ref<SceneObject>> petDress;          // by the level of its evolution, from 1
  int id = -1;                                     // an index; -1: the selected one
  Ref<Camera> PetSkillCloseUpCamera;
  std::vector<PetParticleConfig> PetParticleConfigs;
  Ref<SceneObject> CleanObstaclePrefab;  // none: its skill ends at once
  Vec3 petOriginalVec;                   // its container's scale; zero until it was asked for
  bool isSkilling = false;               // the hero shows a skill
  int petSkillCount = 0;
  float petSkillInterval = 0, petSkillDuration = 0;
  float timer = 0;  // since the last runner left

 protected:
  void listen();  // to what the runner does
  void showTrails(bool normal, bool skill);
  void takeContainerScale();
  OnLevelCGEnd OnCGEnd;

 private:
  void onAnimatorEvent(Ref<Object> sender, const GameEvent&);
  void onAccEvent(Ref<Object> sender, const GameEvent&);
  void mirror(const AnimatorEvent&);
  Routine playEntrance();
  Routine playPetSkill();
  void finish();
};

class PetAnimReceiver final : public Component {  // stands beside the animator and passes its clips' calls on
 public:
  COMPONENT(PetAnimReceiver, Component, onSkillStartAniStart, onSkillStartAniOver, onSkillEndAniStart,
            onSkillEndAniOver, stopAllParticle, playIdleAni, SetFireInfo)
  void onSkillStartAniStart() { pass(&PetModelController::onSkillStartAniStart); }
  void onSkillStartAniOver() { pass(&PetModelController::onSkillStartAniOver); }
  void onSkillEndAniStart() { pass(&PetModelController::onSkillEndAniStart); }
  void onSkillEndAniOver() { pass(&PetModelController::onSkillEndAniOver); }
  void stopAllParticle() { pass(&PetModelController::stopAllParticle); }
  void playIdleAni() {}
  void SetFireInfo() {}

 private:
  void pass(void (PetModelController::*call)());
};

}  // namespace game
