#include "game/spare/run/RoleTransformer.h"

#include "game/common/gamedata/GameDataManager.h"

namespace game {

REGISTER(RoleTransformer)

void RoleTransformer::onEnable() {
  int role = GameDataManager::getCurrentRoleIndex();
  for (size_t i = 0; i < transformers.size(); ++i)
    if (transformers[i]) transformers[i]->setActive(int(i) == role);
}

}  // namespace game
