// The pet that accompanies a runner and copies his animations. The pet's skill sends out cleaners
// (`CleanObstacleItem`), which run ahead of the hero and clear the road.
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

struct PetParticleConfig {  // an effect in the pet's model; `skilleffectName` is the name of its object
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
  static inline Ref<PetModelController> instance;  // the most recently created pet
  void onCreate() override;
  void onDisable() override { finish(); }  // calls the `onEnd` callback of the current skill
  void onDestroy() override;

  // ---- Setup ----
  void setPetId(int petId) { id = petId; }
  virtual void init(Ref<CharacterControl> runner);  // if `runner` is null, the pet accompanies the player's hero
  virtual void AutoFit();                           // call this after a new model has been added as a child
  virtual void updatePetDress();
  void playPetRollAroundPlayer();  // makes the pet fly around the hero once

  // ---- Skill ----
  // Sends out `count` cleaners, one every `interval` seconds. Each of them clears the road for `duration` seconds.
  // Time spent paused doesn't count. `onEnd` is called one interval after the last cleaner has been sent, or earlier if
  // the pet is disabled. If the skill is used again before that, the earlier `onEnd` isn't called.
  void PlayPetSkillAni(int count, float interval, float duration, OnLevelCGEnd onEnd);
  void onSkillEnd();  // call this after a skill, so that the pet copies the hero's moves again

  // ---- Called by animation clips ----
  void onSkillStartAniStart();
  void onSkillStartAniOver();
  void onSkillEndAniStart();
  void onSkillEndAniOver();
  void stopAllParticle();
  void playIdleAni() {}
  void SetFireInfo() {}

  Ref<CharacterControl> charactorCtrl;
  Ref<AnimatorControl> aniControl;
  Vec3 originalPos;                                // initial local position, restored when the pet lands
  Ref<SceneObject> normalParticle, skillParticle;  // the usual trail, and the one for the skill animation
  std::vector<Ref<SceneObject>> petDress;          // outfits by evolution level, starting with level 1
  int id = -1;                                     // index of the pet; -1 for the selected one
  Ref<Camera> PetSkillCloseUpCamera;
  std::vector<PetParticleConfig> PetParticleConfigs;
  Ref<SceneObject> CleanObstaclePrefab;  // the cleaner that the skill sends out; if null, the skill ends immediately
  Vec3 petOriginalVec;                   // original scale of the parent object; zero if not yet known
  bool isSkilling = false;               // true during a skill in which the pet doesn't copy the hero's moves
  int petSkillCount = 0;
  float petSkillInterval = 0, petSkillDuration = 0;
  float timer = 0;  // seconds since the pet last sent out a cleaner (`CleanObstaclePrefab`), not counting pauses

 protected:
  void listen();  // initialises the pet and registers it for the runner's events
  void setTrailsVisible(bool normal, bool skill);
  void saveContainerScale();
  OnLevelCGEnd OnCGEnd;

 private:
  void onAnimatorEvent(Ref<Object> sender, const GameEvent&);
  void onAccEvent(Ref<Object> sender, const GameEvent&);
  void mirror(const AnimatorEvent&);
  Routine playEntrance();
  Routine playPetSkill();
  void finish();
};

// Receives the calls from the pet's animation clips. This component must be on the same object as the Animator.
class PetAnimReceiver final : public Component {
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
