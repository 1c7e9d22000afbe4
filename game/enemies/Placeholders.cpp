#include "game/enemies/MonsterPosFixManager.h"

namespace game {

REGISTER(MonsterPosFixManager)

}  // namespace game
