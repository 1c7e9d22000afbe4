#include "game/combat/PetModelController.h"

#include "game/progression/Companions.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/CleanObstacleItem.h"

namespace game {

REGISTER(PetModelController)

void PetModelController::onCreate() { instance = this; }
void PetModelController::init(Ref<CharacterControl> runner) { charactorCtrl = runner; }

void PetModelController::PlayPetSkillAni(int count, float interval, float duration, CallBack_Void onEnd) {
  startRoutine(playPetSkill(count, interval, duration, std::move(onEnd)));
}
Routine PetModelController::playPetSkill(int count, float interval, float duration, CallBack_Void onEnd) {
  for (int i = 0; CleanObstaclePrefab && i < count; ++i) {
    sendCleaner(i, duration);
    for (float waited = 0; waited < interval;) {
      co_await nextFrame();
      if (Master::IsGameRun()) waited += Time::delta;
    }
  }
  if (onEnd) onEnd();
}
void PetModelController::sendCleaner(int index, float duration) {
  auto hero = PlayerControl::Instance();
  if (!hero) return;
  auto& model = hero->playerModelCtrl ? hero->playerModelCtrl->object() : hero->object();
  auto cleaner = world.copy(CleanObstaclePrefab, hero->object().position(), model.rotation());
  if (auto mover = cleaner->get<ShowSkillMoveCtr>()) destroyNow(mover);
  if (auto item = cleaner->get<CleanObstacleItem>()) item->Init(index, duration);
}

}  // namespace game
