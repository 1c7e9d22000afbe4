/*
 * Registers SDKManager and publishes the object as `instance` when it is created.
 */
#include "game/services/SDKManager.h"

namespace game {

REGISTER(SDKManager)

void SDKManager::onCreate() { instance = this; }

}  // namespace game
