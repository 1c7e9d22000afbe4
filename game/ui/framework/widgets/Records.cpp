#include "game/ui/framework/widgets/Records.h"

namespace game {

REGISTER(RoleParticleConfig)
REGISTER(UIPKModelShowPanel)
REGISTER(RewardAnnounceItem)
REGISTER(RoleEventListener)
REGISTER(UIMusicManager)

}  // namespace game
