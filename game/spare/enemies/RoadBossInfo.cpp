#include "game/spare/enemies/RoadBossInfo.h"

namespace game {

REGISTER(RoadBossInfo)

}  // namespace game
