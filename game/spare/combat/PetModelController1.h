#pragma once
#include "engine/core/Names.h"
#include "game/combat/companions/PetModelController.h"
#include "game/common/Common.h"

namespace engine {
class ClipPlayer;
}  // namespace engine

namespace game {

class CharacterControl;

class PetModelController1 final : public PetModelController {  // an older kind: its skill is a show of its own
 public:
  COMPONENT(PetModelController1, PetModelController, changeRunAniTime, changeRunAniProb, PetSkillCamAni)
  void onCreate() override { listen(); }
  void onFrame() override;
  void init(Ref<CharacterControl> runner) override;
  void AutoFit() override;
  void updatePetDress() override {}
  void PlayPetSkillAni(OnLevelCGEnd onEnd);
  float changeRunAniTime = 3;  // seconds from draw to draw
  int changeRunAniProb = 60;   // percent, about: the chance of another way to run
  Ref<ClipPlayer> PetSkillCamAni;

 private:
  bool isFitted_ = false;
  float sinceDraw_ = 0;
};

}  // namespace game
