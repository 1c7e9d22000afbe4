#include "game/spare/run/RunAndScroll.h"

namespace game {

REGISTER(RunAndScroll)

}  // namespace game
