#include "game/enemies/NPCManager.h"

#include "game/common/utility/VelkarInstance.h"

namespace game {

REGISTER(NPCManager)

Ref<NPCManager> NPCManager::Instance() { return sceneInstance<NPCManager>(); }

}  // namespace game
