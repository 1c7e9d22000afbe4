#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CharacterControl;

class PetModelController final : public Component {  // the pet that accompanies a runner
 public:
  COMPONENT(PetModelController, Component, petId, setPetId, playPetRollAroundPlayer, onSkillEnd)
  static inline Ref<PetModelController> instance;
  int petId = 0;
  void onCreate() override;

  void setPetId(int id) { petId = id; }
  void init(Ref<CharacterControl> runner);
  void playPetRollAroundPlayer() {}  // its entrance
  // Sends `count` clean-obstacle runners, one an interval, each for `duration` seconds.
  void PlayPetSkillAni(int count, float interval, float duration, CallBack_Void onEnd);
  void onSkillEnd() {}

 private:
  Routine playPetSkill(float length, CallBack_Void onEnd);
  Ref<CharacterControl> charactorCtrl;
};

}  // namespace game
