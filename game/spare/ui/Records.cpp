/*
 * Registers the four empty components that the header declares.
 */
#include "game/spare/ui/Records.h"

namespace game {

REGISTER(UIPKModelShowPanel)
REGISTER(RewardAnnounceItem)
REGISTER(RoleEventListener)
REGISTER(UIMusicManager)

}  // namespace game
