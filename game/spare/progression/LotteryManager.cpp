/*
 * Registers a component that has no fields or behaviour of its own.
 */
#include "game/spare/progression/LotteryManager.h"

namespace game {

REGISTER(LotteryManager)

}  // namespace game
