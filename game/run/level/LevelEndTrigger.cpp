#include "game/run/level/LevelEndTrigger.h"

#include "engine/physics/Collider.h"
#include "game/run/level/LevelModelManager.h"

namespace game {

REGISTER(LevelEndTrigger)

void LevelEndTrigger::onTriggerEnter(Ref<Collider> other) {
  if (isTriggered || other->object().tag != "Player") return;
  isTriggered = true;
  if (auto level = LevelModelManager::Instance()) level->OnLevelEnd(false);
}

}  // namespace game
