#include "game/combat/PetModelController.h"

namespace game {

REGISTER(PetModelController)

void PetModelController::onCreate() { instance = this; }
void PetModelController::init(Ref<CharacterControl> runner) { charactorCtrl = runner; }

void PetModelController::PlayPetSkillAni(int count, float interval, float, CallBack_Void onEnd) {
  startRoutine(playPetSkill(float(count) * interval, std::move(onEnd)));
}
Routine PetModelController::playPetSkill(float length, CallBack_Void onEnd) {
  co_await seconds(length);
  if (onEnd) onEnd();
}

}  // namespace game
