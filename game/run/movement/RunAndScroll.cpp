#include "game/run/movement/RunAndScroll.h"

namespace game {

REGISTER(RunAndScroll)

}  // namespace game
