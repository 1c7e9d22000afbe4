/*
 * Sends the clean-obstacle runners of the pet's skill one after another and reports the end
 * through a callback.
 */
#include "game/combat/PetModelController.h"

#include "game/run/movement/Master.h"
#include "game/run/skills/CleanObstacleItem.h"

namespace game {

REGISTER(PetModelController)

void PetModelController::onCreate() { instance = this; }
void PetModelController::init(Ref<CharacterControl> runner) { charactorCtrl = runner; }

void PetModelController::PlayPetSkillAni(int count, float interval, float duration, CallBack_Void onEnd) {
  OnCGEnd = std::move(onEnd);
  startRoutine(playPetSkill(count, interval, duration));
}
Routine PetModelController::playPetSkill(int count, float interval, float duration) {
  for (int i = 0; CleanObstaclePrefab && i < count; ++i) {
    CleanObstacleItem::Send(CleanObstaclePrefab, i, duration);
    for (float waited = 0; waited < interval;) {
      co_await nextFrame();
      // Pauses don't count. The wait also follows the last runner, so 3 runners at an interval of
      // 2 end the skill after about 6 seconds.
      if (Master::IsGameRun()) waited += Time::delta;
    }
  }
  finish();
}
void PetModelController::finish() {
  // Emptying OnCGEnd before the call keeps onDestroy from reporting the same skill again.
  if (auto callback = std::exchange(OnCGEnd, nullptr)) callback();
}

}  // namespace game
