#include "game/spawn/pieces/RoadAssetInfo.h"

namespace game {

REGISTER(RoadAssetInfo)

}  // namespace game
