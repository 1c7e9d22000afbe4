/*
 * Registers the component, which holds only data and needs no code.
 */
#include "game/spawn/pieces/BuildPathSelect.h"

namespace game {

REGISTER(BuildPathSelect)

}  // namespace game
