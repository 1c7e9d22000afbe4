#include "game/spawn/pool/SpawnBase.h"

namespace game {

REGISTER(SpawnBase)

}  // namespace game
