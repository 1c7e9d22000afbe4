#include "game/enemies/SimpleCreateMonster.h"

namespace game {

REGISTER(SimpleCreateMonster)

}  // namespace game
