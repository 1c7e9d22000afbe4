#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CharacterControl;

class PetModelController final : public Component {  // the pet that accompanies a runner
 public:
  COMPONENT(PetModelController, Component, petId, CleanObstaclePrefab, setPetId, playPetRollAroundPlayer, onSkillEnd)
  static inline Ref<PetModelController> instance;
  int petId = 0;
  Ref<SceneObject> CleanObstaclePrefab;  // what its skill sends ahead; none: the skill ends at once
  void onCreate() override;
  void onDestroy() override { finish(); }  // another pet took its place: nobody waits for this one

  void setPetId(int id) { petId = id; }
  void init(Ref<CharacterControl> runner);
  void playPetRollAroundPlayer() {}  // its entrance
  // Sends `count` clean-obstacle runners, one an interval of running time, each for `duration` seconds.
  void PlayPetSkillAni(int count, float interval, float duration, CallBack_Void onEnd);
  void onSkillEnd() {}

 private:
  Routine playPetSkill(int count, float interval, float duration);
  void finish();
  CallBack_Void OnCGEnd;  // of the skill that plays
  Ref<CharacterControl> charactorCtrl;
};

}  // namespace game
