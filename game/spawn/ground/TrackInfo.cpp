#include "game/spawn/ground/TrackInfo.h"

namespace game {

REGISTER(GroundTrackNode)
REGISTER(TrackInfo)
REGISTER(TrackChunkInfo)

}  // namespace game
