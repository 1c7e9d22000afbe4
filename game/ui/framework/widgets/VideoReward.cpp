#include "game/ui/framework/widgets/VideoReward.h"

namespace game {

REGISTER(VideoReward)

}  // namespace game
