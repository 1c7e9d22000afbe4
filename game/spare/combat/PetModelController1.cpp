#include "game/spare/combat/PetModelController1.h"

#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(PetModelController1)

void PetModelController1::init(Ref<CharacterControl> runner) {
  charactorCtrl = runner ? runner : Ref<CharacterControl>(PlayerControl::Instance());
  setTrailsVisible(true, false);
  saveContainerScale();
  updatePetDress();
}
void PetModelController1::AutoFit() {
  if (auto model = object().child(0)) {
    normalParticle = model->findDescendant("lizi_pettrail");
    skillParticle = model->findDescendant("trail_pet2");
  }
  if (aniControl) aniControl->Init();
  isModelReady_ = true;
}
void PetModelController1::onFrame() {
  if (isModelReady_ && aniControl) aniControl->varyRunAni(runVariantTimer_, changeRunAniTime, changeRunAniProb);
}
void PetModelController1::PlayPetSkillAni(OnLevelCGEnd onEnd) {
  OnCGEnd = std::move(onEnd);
  if (auto graph = aniControl ? aniControl->animator : nullptr) {
    graph->setTrigger("PetSkillTrigger");
    graph->setInt("PetID", GameDataManager::getCurrentPetIndex() + 1);
  }
  if (PetSkillCamAni) PetSkillCamAni->play();
  if (PetSkillCloseUpCamera) PetSkillCloseUpCamera->setEnabled(true);
}

}  // namespace game
