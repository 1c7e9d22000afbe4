#include "game/spawn/pool/PrefabLightObj.h"

namespace game {

REGISTER(PrefabLightObj)

}  // namespace game
