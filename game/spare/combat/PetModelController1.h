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
  // Every `changeRunAniTime` seconds, the pet plays a variant of its running animation with a probability of about
  // `changeRunAniProb` percent.
  float changeRunAniTime = 3;
  int changeRunAniProb = 60;
  Ref<ClipPlayer> PetSkillCamAni;

 private:
  bool isModelReady_ = false;
  float runVariantTimer_ = 0;
};

}  // namespace game
