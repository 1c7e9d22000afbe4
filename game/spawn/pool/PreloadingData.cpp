/*
 * Registers the record types that make up a level's preloading table.
 */
#include "game/spawn/pool/PreloadingData.h"

namespace game {

REGISTER(PreloadingBuildData)
REGISTER(PreloadingObstacleData)
REGISTER(PreloadingData)

}  // namespace game
