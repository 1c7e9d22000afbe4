#include "game/spare/progression/Records.h"

namespace game {

REGISTER(LotteryManager)

}  // namespace game
