/*
 * Registers `LogPage` and `LogPageManager`, whose code is entirely in the header.
 */
#include "game/services/logs/LogPageManager.h"

namespace game {

REGISTER(LogPage)
REGISTER(LogPageManager)

}  // namespace game
