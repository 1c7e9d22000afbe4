#include "game/spare/combat/Records.h"

namespace game {

REGISTER(BulletEmitterConfigBehavior)
REGISTER(BuffPropConfig)

}  // namespace game
