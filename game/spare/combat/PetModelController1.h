#pragma once
#include "engine/core/Names.h"
#include "game/combat/companions/PetModelController.h"
#include "game/common/Common.h"

namespace engine {
class ClipPlayer;
}  // namespace engine

namespace game {

class CharacterControl;

// A pet whose skill is shown in a cutscene.
class PetModelController1 final : public PetModelController {
 public:
  COMPONENT(PetModelController1, PetModelController, changeRunAniTime, changeRunAniProb, PetSkillCamAni)
  void onCreate() override { listen(); }
  void onFrame() override;
  void init(Ref<CharacterControl> runner) override;
  void AutoFit() override;
  void updatePetDress() override {}
  void PlayPetSkillAni(OnLevelCGEnd onEnd);
  float changeRunAniTime = 3;  // seconds between two possible changes of the running animation
  int changeRunAniProb = 60;   // approximate chance of each change in percent
  Ref<ClipPlayer> PetSkillCamAni;

 private:
  bool isFitted_ = false;
  float sinceDraw_ = 0;
};

}  // namespace game
