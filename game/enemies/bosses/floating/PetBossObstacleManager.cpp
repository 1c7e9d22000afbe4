#include "game/enemies/bosses/floating/PetBossObstacleManager.h"

#include "game/enemies/bosses/IdList.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/skills/SkillManager.h"

namespace game {

REGISTER(PetObstacleConfig)
REGISTER(PetObstacleArryConfig)
REGISTER(PetObstacleOrderConfig)
REGISTER(PetBossObstacleManager)

std::vector<int> PetObstacleConfig::GetObstacleIds() const { return parseIds(prefabIndex); }

const PetObstacleArryConfig* PetBossObstacleManager::GetArrayConfig(int id) const {
  for (auto& order : arrayConfig)
    if (order.arrayConfigId == id) return &order;
  return nullptr;
}

Ref<SceneObject> PetBossObstacleManager::entry(const std::vector<Ref<SceneObject>>& templates, int id) {
  if (templates.empty() || id < 1) return nullptr;
  return templates[std::min(size_t(id), templates.size()) - 1];
}

void PetBossObstacleManager::PausePlayer(int /*recoverTime*/) {
  RunKeeper::setCanPause(true);
  if (SkillManager::instance) SkillManager::instance->canUseSkill = true;
}

}  // namespace game
